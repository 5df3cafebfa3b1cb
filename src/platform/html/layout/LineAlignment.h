#pragma once

namespace Velmora::Html {

class CssLineBox;

// Moves the words of a flowed line to their final places.
namespace LineAlignment {

// By the block's "text-align". The last line is never justified.
void ApplyHorizontalAlignment(CssLineBox& line);
// Mirrors the whole line of a right-to-left block, or else each right-to-left run within itself.
void ApplyRightToLeft(CssLineBox& line);
// Once the line has its areas. What serves as the baseline is the lowest top among them.
void ApplyVerticalAlignment(CssLineBox& line);

} // namespace LineAlignment

} // namespace Velmora::Html
