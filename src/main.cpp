/*
 * Starts the game from the command line. Play fills an App with defaults, lets the options change
 * it or global settings while they are parsed, and then runs it. Errors travel as exceptions up to
 * main, which prints them and turns them into exit codes.
 */
#include "game/app/GameComponents.h"
#include "game/app/GameScope.h"
#include "game/debug/Cheats.h"
#include "game/rules/PackageId.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/App.h"
#include "velmora/engine/CommandLine.h"
#include "velmora/engine/Console.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <cstdio>

using namespace critters;

namespace {

int ToFrameCount(const std::string& text) {
	int count = 0;
	// Text that is no number and counts below 1 both throw: "0" is refused, "1" passes.
	if (!TryParse(text, count) || count < 1) throw UsageException("--frames needs a number from 1, not " + text);
	return count;
}

void LayOverSettings(const std::string& file) {
	const std::string text = Files::ReadAllText(file);
	// Adds the file's name to a JSON error, which could not tell by itself which file was at
	// fault. Reading stays outside, so its errors pass through unchanged.
	try {
		velmora::PlatformSettings::Current().Override(JsonValue::Parse(text));
	} catch (const JsonException& error) {
		throw FormatException(file + ", " + error.message());
	}
}

// The handlers keep a reference to app and write to it during parsing, so app must outlive the
// returned object.
CommandLine CommandLineOf(App& app) {
	using Value = const std::string&;
	return {"play", "Starts the game. The exit code is 1 when it could not start or save, 2 for wrong arguments.",
		{
			{"--cheats", "", "add the developers' options; F1 opens their panel",
				[](Value) { Cheats::SetEnabled(true); }},
			{"--data", "FOLDER", "keep saves and preferences there instead of in the home folder",
				[&app](Value folder) { app.data = folder; }},
			{"--frames", "N", "run N frames of 1/60 s as fast as possible; fail unless the game came up cleanly",
				[&app](Value count) { app.frames = ToFrameCount(count); }},
			{"--picture", "FILE", "save the last frame as PNG", [&app](Value file) { app.picture = file; }},
			{"--settings", "FILE", "lay these settings over the platform's, such as those that ./services writes",
				&LayOverSettings},
			{"--verbose", "", "print the whole log, not only warnings and errors",
				[](Value) { Console::SetMinimumLevel(LogKind::Information); }},
			{"", "URL", "the deep link that the game is opened with", [&app](Value url) { app.link = url; }},
		}};
}

int Play(std::span<const char* const> arguments) {
	Device::Current().SetPackageId(PackageId);
	App app;
	app.title = "Critters";
	app.isSingleInstance = true;
	app.registerComponents = &RegisterGameComponents;
	// Only stored here; the scene is not loaded at this point.
	app.start = [] { Scenes::Load("Boot"); };
	app.isUp = &GameScope::IsGameUp;
	// Must come before parsing, or it would undo the level that --verbose sets.
	Console::SetMinimumLevel(LogKind::Warning);

	const CommandLine commandLine = CommandLineOf(app);
	// The app runs only when Parse returns true; otherwise the help is printed and the exit code
	// is 0.
	if (commandLine.Parse(arguments)) return app.Run();
	std::fputs(commandLine.Help().c_str(), stdout);
	return 0;
}

} // namespace

int main(int count, char** arguments) {
	// Handlers are tried in order, so the one for usage errors stands before the general one to
	// keep its own exit code and hint.
	try {
		// Skips the first argument, which is the program's name.
		return Play({arguments + 1, arguments + count});
	} catch (const UsageException& error) {
		std::fprintf(stderr, "%s\nSee --help.\n", error.what());
		return ExitStatus::WrongUsage;
	} catch (const std::exception& error) {
		std::fprintf(stderr, "%s\n", error.what());
		return ExitStatus::Failure;
	}
}
