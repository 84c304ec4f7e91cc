#pragma once

// The process's numbers have a comma from now on, as in an app whose phone is German.
void writeComma();
