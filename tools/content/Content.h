#pragma once

#include <string>

namespace Content {

// The asset pipeline: builds the project's content/ folder into one output folder.
//   pictures/      atlases of drawings, those of critters in a folder of their own
//   sounds/        music, effects and spoken lines
//   texts/         one file for each language
//   data/          the data sets, made of tables
//   fonts/         with their licences
//   addresses.csv  under which names pictures are found
// and templates, tables, data and settings in the folders of their features.
//
// The build is incremental. Concurrent builds into one folder are safe: one runs, the others wait. An error does not
// stop the remaining steps; the exception thrown at the end lists all errors, one per line.
void Build(const std::string& projectFolder, const std::string& outputFolder, const std::string& cacheFolder = {});

} // namespace Content
