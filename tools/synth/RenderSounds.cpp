/*
 * Brings the sound files of an output folder up to date with their descriptions. RenderSounds
 * passes the descriptions to SoundBuild::Add, which turns them into tasks stamped with a hash of
 * what they are made from. Run then drops the tasks that are already done, deletes obsolete files
 * and makes the rest on several threads. The stamp file carries the state from one call to the
 * next. Every Add must come before Run, because a name not added by then counts as obsolete.
 */
#include "RenderSounds.h"

#include "Effect.h"
#include "Music.h"
#include "SoundFile.h"
#include "Speech.h"

#include <algorithm>
#include <atomic>
#include <exception>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <thread>

namespace Synth {
namespace {

// Part of every stamp: a higher number makes all sounds again. Raise it when the synthesiser sounds different.
constexpr int SynthesiserVersion = 1;
constexpr auto StampFile = "stamps.txt";

using Stamps = std::map<std::string, std::string>; // what a sound was made from, by the sound's name

// A task makes one or two files that share their work.
struct Task {
	std::vector<std::string> names;
	std::string stamp;
	std::function<void()> make;
};

// A file that cannot be opened reads as empty.
std::string ReadFile(const std::string& path) {
	std::ifstream file(path, std::ios::binary);
	return {std::istreambuf_iterator<char>(file), {}};
}

// A 64-bit FNV-1a hash, where unsigned overflow simply wraps. The cast to unsigned char stops a
// negative char from setting all the upper bits.
std::string StampOf(const std::string& content) {
	std::uint64_t hash = 14695981039346656037u;
	for (const char letter : content + std::to_string(SynthesiserVersion))
		hash = (hash ^ static_cast<unsigned char>(letter)) * 1099511628211u;
	std::ostringstream stamp;
	stamp << std::hex << hash;
	return stamp.str();
}

class SoundBuild {
public:
	// Only a reference to textOf is kept, so it must outlive the build. Without a stamp file there
	// are no stamps, and everything is made.
	SoundBuild(std::string outputFolder, const TextOf& textOf, std::string ending)
	    : output(std::move(outputFolder)), ending(std::move(ending)), textOf(textOf) {
		std::filesystem::create_directories(output);
		std::ifstream file(output / StampFile);
		for (std::string name, stamp; file >> name >> stamp;) stamps[name] = stamp;
	}

	void Add(const std::filesystem::path& path) {
		const auto description = std::make_shared<Description>(ReadDescription(path.string()));
		std::string content = ReadFile(path.string());
		// Included files count as content, so a change to a shared instrument makes the sounds of
		// all descriptions that use it again.
		for (const auto& used : description->usedFiles) content += ReadFile(used);
		if (!description->loop.empty()) {
			const auto name = path.stem().string();
			AddTask({name + "_intro", name + "_loop"}, content, [this, description, name] {
				const auto music = RenderMusic(*description);
				WriteSoundFile(PathOf(name + "_intro"), ToClip({&music.intro.left, &music.intro.right}));
				WriteSoundFile(PathOf(name + "_loop"), ToClip({&music.loop.left, &music.loop.right}));
			});
		}
		for (const auto& effect : description->effects) {
			// The reference points into the description, which the captured shared pointer keeps
			// alive until the task has run.
			AddTask({effect.name}, content, [this, description, &effect] {
				const auto sound = RenderEffect(effect.notes, effect.peak);
				WriteSoundFile(PathOf(effect.name), ToClip({&sound}));
			});
		}
		for (const auto& line : description->spokenLines) {
			// The text is fetched here, not in the task: it belongs in the stamp, and textOf is
			// then called only on the caller's thread. A changed text makes just its own line
			// again.
			const auto text = textOf ? textOf(line.textKey) : std::string();
			AddTask({line.address}, content + text, [this, description, &line, text] {
				const auto sound = RenderEffect(Speak(*description, line, text), SpeechPeak);
				WriteSoundFile(PathOf(line.address), ToClip({&sound}));
			});
		}
	}

	std::vector<std::string> Run() {
		std::erase_if(tasks, [this](const Task& task) { return IsDone(task); });
		RemoveOldFiles();
		SaveStamps(); // without those of the changed sounds: a build that breaks off makes them again
		MakeAll();
		std::vector<std::string> made;
		for (const auto& task : tasks) {
			for (const auto& name : task.names) {
				stamps[name] = task.stamp;
				made.push_back(name);
			}
		}
		// Reached only if no task threw. After a fault the new stamps are not saved, so the next
		// call makes all pending sounds again.
		SaveStamps();
		return made;
	}

private:
	static constexpr double SpeechPeak = -12;

	std::string PathOf(const std::string& name) const { return (output / (name + ending)).string(); }

	void AddTask(std::vector<std::string> names, const std::string& content, std::function<void()> make) {
		// Names must be unique across all descriptions, or two threads could write the same file.
		for (const auto& name : names)
			if (!allNames.insert(name).second) throw std::runtime_error("two sounds are called " + name);
		tasks.push_back({std::move(names), StampOf(content), std::move(make)});
	}

	bool IsDone(const Task& task) const {
		// One missing or outdated file is enough to make both files of a task again.
		return std::ranges::all_of(task.names, [&](const std::string& name) {
			const auto known = stamps.find(name);
			return known != stamps.end() && known->second == task.stamp && std::filesystem::exists(PathOf(name));
		});
	}

	void RemoveOldFiles() {
		// allNames still holds the sounds whose tasks were dropped as done, so their files stay.
		// Files go first, because the stamps are the only record of the old names.
		for (const auto& [name, stamp] : stamps)
			if (!allNames.contains(name)) std::filesystem::remove(PathOf(name));
		std::erase_if(stamps, [this](const auto& entry) { return !allNames.contains(entry.first); });
		for (const auto& task : tasks)
			for (const auto& name : task.names) stamps.erase(name);
	}

	void SaveStamps() const {
		std::ofstream file(output / StampFile);
		for (const auto& [name, stamp] : stamps) file << name << ' ' << stamp << '\n';
	}

	void MakeAll() {
		// Music takes longest: it goes first, so that the small sounds fill the gaps at the end.
		std::ranges::sort(tasks, std::greater(), [](const Task& task) { return task.names.size(); });
		std::atomic<std::size_t> next = 0;
		std::exception_ptr fault;
		std::mutex faultLock;
		const auto work = [&] {
			// The atomic counter gives each index to one worker only, so the tasks themselves need
			// no lock.
			for (std::size_t i = next++; i < tasks.size(); i = next++) {
				// An exception that left a thread would end the program. The worker keeps it and
				// goes on with the next task; of several, the last one caught is reported.
				try {
					tasks[i].make();
				} catch (...) {
					const std::scoped_lock lock(faultLock);
					fault = std::current_exception();
				}
			}
		};
		{
			// The end of this block joins the threads, after which fault can be read without the
			// lock.
			std::vector<std::jthread> workers;
			// hardware_concurrency may answer 0 when the number is unknown; one worker then does
			// it all.
			const auto count = std::min<std::size_t>(tasks.size(), std::max(1u, std::thread::hardware_concurrency()));
			for (std::size_t i = 0; i < count; ++i) workers.emplace_back(work);
		}
		if (fault) std::rethrow_exception(fault);
	}

	std::filesystem::path output;
	std::string ending;
	const TextOf& textOf;
	Stamps stamps;
	std::vector<Task> tasks;
	std::set<std::string> allNames;
};

} // namespace

std::vector<std::string> RenderSounds(
    const std::string& sourceFolder, const std::string& outputFolder, const TextOf& textOf, const std::string& ending) {
	std::vector<std::filesystem::path> paths;
	for (const auto& entry : std::filesystem::recursive_directory_iterator(sourceFolder))
		if (entry.path().extension() == ".sound") paths.push_back(entry.path());
	// Directory order is unspecified. Sorting makes it repeatable which faulty description is
	// reported first.
	std::ranges::sort(paths);
	SoundBuild build(outputFolder, textOf, ending);
	for (const auto& path : paths) build.Add(path);
	return build.Run();
}

} // namespace Synth
