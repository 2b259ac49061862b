#pragma once

#include <string>
#include <vector>

namespace Ui {

/// What is wrong with the labels that are shown: missing texts and glyphs, and words without room. A line each.
std::vector<std::string> Proofread();

} // namespace Ui
