#pragma once

#include <string>

namespace Content {

// Builds what the game shows and plays by, from the project's folder content/, into one folder:
//   pictures/      atlases of drawings, those of critters in a folder of their own
//   sounds/        music, effects and spoken lines
//   texts/         one file for each language
//   data/          the data sets, made of tables
//   fonts/         with their licences
//   addresses.csv  under which names pictures are found
// and templates, tables, data and settings in the folders of their features.
//
// Only what changed is built again. Several builds may run at once: one works, the others wait for it. Throws with a
// message that names every fault, one a line; what is in order is built all the same.
void Build(const std::string& projectFolder, const std::string& outputFolder, const std::string& cacheFolder = {});

} // namespace Content
