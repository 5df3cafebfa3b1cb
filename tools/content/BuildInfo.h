#pragma once

namespace Content {

class Stamps;

// Writes BuildInfo.txt, from which the game reads its version, build number and build date.
void WriteBuildInfo(Stamps& stamps);

} // namespace Content
