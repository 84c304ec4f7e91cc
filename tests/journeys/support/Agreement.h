#pragma once

// Whether the game shows what the server has.
namespace Orvanta {

// What the player has is what the next login brings.
void expectAgreementWithServer();
// The same without a login, or a deed whose reply is lost would seem to be done.
void expectNothingNewInTheRecord();

}  // namespace Orvanta
