#include "Sounds.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>

#include "Jobs.h"
#include "Stamps.h"
#include "Texts.h"
#include "synth/Sounds.h"

namespace Content {

namespace {

std::string FileOf(const std::string& name) { return "sounds/" + name + ".snd"; }

void Build(const Synth::Sound& sound, std::uint64_t sum, Stamps& stamps) {
	const auto clips = sound.make();
	for (std::size_t i = 0; i < clips.size(); ++i) {
		WriteFile(stamps.folder() + "/" + FileOf(sound.names[i]), clips[i].Pack());
		stamps.Set(FileOf(sound.names[i]), sum);
	}
}

} // namespace

void BuildSounds(const std::string& contentFolder, Stamps& stamps) {
	const auto texts = TextsIn("en", contentFolder);
	const auto textOf = [&](const std::string& key) {
		const auto found = texts.find(key);
		return found == texts.end() ? std::string() : found->second;
	};
	std::vector<Synth::Sounds> descriptions;
	std::set<std::string> included;
	for (const auto& path : FilesBelow(contentFolder, ".sound")) {
		const auto& sources = descriptions.emplace_back(Synth::SoundsOf(path, textOf)).sources;
		included.insert(sources.begin(), sources.end() - 1);
	}
	std::vector<std::function<void()>> jobs;
	for (const auto& described : descriptions) {
		// It is heard as a part of the other one.
		if (included.contains(described.sources.back())) continue;
		for (const auto& sound : described.sounds) {
			const auto sum = stamps.Sum(described.sources, sound.text);
			// No short circuit: an output that is never queried counts as stale and is deleted.
			const auto current = std::ranges::count_if(
				sound.names, [&](const std::string& name) { return stamps.IsCurrent(FileOf(name), sum); });
			if (static_cast<std::size_t>(current) == sound.names.size()) continue;
			const auto job = [&stamps, sound, sum] { Build(sound, sum, stamps); };
			// Music takes longest: it goes first, so that the small sounds fill the gaps at the end.
			jobs.insert(sound.names.size() > 1 ? jobs.begin() : jobs.end(), job);
		}
	}
	RunJobs(jobs);
}

} // namespace Content
