/*
 * Runs the local online services as one program until Ctrl-C or SIGTERM. The command line fills
 * Arguments, and Serve uses them to start the services, fill in sample data, write the settings
 * file for the game, and add the game server and the chat's broker. The main thread then only
 * waits for a signal and saves the state regularly. Errors end the program with a message and exit
 * code 1, except that a failing chat broker is tolerated.
 */
#include "services/ConfigurationService.h"
#include "services/LinkService.h"
#include "services/LocalGameServer.h"
#include "services/LocalServices.h"
#include "services/PopupService.h"
#include "services/Rivals.h"
#include "services/chat/ChatService.h"
#include "services/chat/LocalChatBroker.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/CommandLine.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/chat/ChatOptions.h"

#include <csignal>
#include <cstdio>

namespace {

// The command line's options.
struct Arguments {
	std::string folder = "build/services";
	std::uint16_t port = 0;
	std::uint16_t gamePort = 0;
	// Unlike the two ports above, this is a fixed one; they use 0 for any free port.
	std::uint16_t chatPort = CustomServer::DefaultPort;
	std::optional<FaultKind> fault;
	std::string faultPath;
};

std::uint16_t ToPort(const std::string& text) {
	// Parsed with 32 bits so that 70000 is refused instead of wrapping around to 4464.
	std::uint32_t port = 0;
	if (!TryParse(text, port) || port > UINT16_MAX) throw UsageException(text + " is no port");
	return static_cast<std::uint16_t>(port);
}

// The handlers keep references to arguments, which therefore must outlive the returned object.
CommandLine CommandLineOf(Arguments& arguments) {
	using Value = const std::string&;
	return {"services", "Plays the online services on this machine, for development.",
		{
			{"--data", "FOLDER", "keep the state and write settings.json there instead of in build/services",
				[&](Value folder) { arguments.folder = folder; }},
			{"--port", "N", "listen there instead of on any free port",
				[&](Value port) { arguments.port = ToPort(port); }},
			{"--game-port", "N", "the same for the game server",
				[&](Value port) { arguments.gamePort = ToPort(port); }},
			{"--chat-port", "N", "the chat's broker listens there instead of on 8883",
				[&](Value port) { arguments.chatPort = ToPort(port); }},
			{"--fault", "KIND", "spoil every request: Slow, Cut, Garbage, Error or Down",
				[&](Value kind) { arguments.fault = Parse<FaultKind>(kind); }},
			{"--fault-path", "PATH", "spoil only the requests whose path begins so",
				[&](Value path) { arguments.faultPath = path; }},
		}};
}

// The game shows its stage leaderboard only when the remote configuration enables it. A scope replaces the shipped one
// entirely, so the shipped flags are copied.
void TurnOnLeaderboards(ConfigurationService& configuration) {
	// An existing scope is kept as it is, so its flags are not overwritten at each start.
	if (configuration.HasScope("FeatureFlags")) return;
	JsonValue flags = JsonValue::Parse(Files::ReadAllText("content/settings/configuration/FeatureFlags.json"));
	flags["LeaderboardEnabled"] = true;
	configuration.SetScope("FeatureFlags", flags);
}

// Null when the broker cannot start; the other services run without it.
std::unique_ptr<LocalChatBroker> StartChat(LocalServices& services, const Arguments& arguments) {
	// Among the causes are a port in use, which also happens when a second instance runs with the
	// same chat port, and missing broker files.
	try {
		auto chat = std::make_unique<LocalChatBroker>(
			services, Files::Join(arguments.folder, "chat"), arguments.chatPort);
		std::printf("The chat's broker listens on 127.0.0.1, port %d. A program trusts it with\n  SSL_CERT_FILE=%s\n",
			chat->port(), chat->caFile().c_str());
		return chat;
	} catch (const std::exception& error) {
		std::printf("The chat has no broker: %s\n", error.what());
		return nullptr;
	}
}

void Serve(const Arguments& arguments) {
	// Blocked before any thread starts, so that only the wait below receives them.
	sigset_t endings;
	sigemptyset(&endings);
	sigaddset(&endings, SIGINT);
	sigaddset(&endings, SIGTERM);
	// New threads inherit the mask of the thread that creates them.
	pthread_sigmask(SIG_BLOCK, &endings, nullptr);

	Files::CreateFolder(arguments.folder);
	LocalServices services({arguments.port, Files::Join(arguments.folder, "state.json")});
	AddRivals(services);
	services.Get<PopupService>()->AddSamples("build/samples", services.url());
	services.Get<LinkService>()->AddSample(services.url("/"));
	TurnOnLeaderboards(*services.Get<ConfigurationService>());
	services.Get<ChatService>()->SetServiceCredentials("game", "secret");
	if (arguments.fault) services.Inject({*arguments.fault, arguments.faultPath});

	// Written only now, because the services' address is not known before they are constructed
	// when the port is 0.
	const std::string settings = Files::Join(arguments.folder, "settings.json");
	Files::WriteAllText(settings, services.Settings().Write(JsonStyle::Indented));
	std::printf("Listening on %s until Ctrl-C. Start the game with\n  ./play --settings %s\n", services.url().c_str(),
		settings.c_str());
	const LocalGameServer gameServer(services, {.port = arguments.gamePort});
	std::printf("The game server listens on 127.0.0.1, port %d.\n", gameServer.port());
	// Declared after services, so it is destroyed first: the broker's destructor still calls
	// ChatService. The variable also keeps the broker running until Serve ends.
	const auto chat = StartChat(services, arguments);
	// Output to a pipe or file is buffered in blocks and would otherwise not appear while the loop
	// runs.
	std::fflush(stdout);

	// sigtimedwait returns -1 when the second is over, which saves the changes and waits again. A
	// received signal gives its positive number and ends the loop.
	constexpr timespec Interval{.tv_sec = 1, .tv_nsec = 0};
	while (sigtimedwait(&endings, nullptr, &Interval) < 0) services.SaveChanges();
	services.SaveState();
}

} // namespace

int main(int count, char** texts) {
	try {
		Arguments arguments;
		const CommandLine commandLine = CommandLineOf(arguments);
		// The first text is the program's own name and is skipped. When Parse returns false, the
		// help is printed and the exit code is 0.
		if (commandLine.Parse({texts + 1, texts + count}))
			Serve(arguments);
		else
			std::fputs(commandLine.Help().c_str(), stdout);
	} catch (const std::exception& error) {
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
}
