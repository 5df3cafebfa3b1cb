#pragma once

namespace Content {

class Stamps;

// Writes BuildInfo.txt, by which the game knows which build it is.
void WriteBuildInfo(Stamps& stamps);

} // namespace Content
