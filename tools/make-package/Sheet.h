#pragma once

#include <string>
#include <vector>

#include "Picture.h"

// Many small pictures in one: saves the picture beside the list that tells where each lies.
void saveSheet(const std::string& folder, const std::string& listName, const std::vector<Picture>& pictures,
               Lettering& lettering);

// A bitmap font: the label's letters in cells of the picture's size, beside their list.
void saveFont(const std::string& folder, const Picture& picture, Lettering& lettering);

// "UI/icons.plist" gives "UI/icons.png".
std::string pictureBeside(const std::string& listName);
