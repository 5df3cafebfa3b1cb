#pragma once

namespace velmora::Html {

class CssLineBox;

// Moves the words of a completed line to their final positions.
namespace LineAlignment {

// Applies "text-align". The last line of a block is not justified.
void ApplyHorizontalAlignment(CssLineBox& line);
// Mirrors the whole line if the block is right-to-left, otherwise each right-to-left run on its own.
void ApplyRightToLeft(CssLineBox& line);
// Call it after the line's areas are set. The lowest top edge among them is used as the baseline.
void ApplyVerticalAlignment(CssLineBox& line);

} // namespace LineAlignment

} // namespace velmora::Html
