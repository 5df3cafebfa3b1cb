#pragma once

#include "game/critters/CharacterInstance.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/ISaveAnalytics.h"
#include "game/save/SaveFixture.h"
#include "game/save/SharedCloud.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/settings/OfflineSettingsClient.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/Input.h"

#include <sys/resource.h>

#include <bitset>
#include <csignal>

// Each win brings one stage and a critter of its own, so every copy of the game shows which wins it holds.
using Wins = std::bitset<256>;

inline Wins WinsIn(const RosterStorage& roster) {
	Wins wins;
	for (const auto& [id, critter] : roster.characters) wins.set(Parse<std::size_t>(id));
	return wins;
}

inline std::string ToText(const Wins& wins) {
	std::string text;
	for (std::size_t win = 0; win < wins.size(); ++win) {
		if (wins[win]) text += ' ' + std::to_string(win);
	}
	return text.empty() ? " nothing" : text;
}

ENUM(Act, Start, Wait, Win, Pause, Resume, CloseNotice, SignIn, DeleteAccount);

struct Order {
	Act act{};
	std::size_t win = 0;
	double time = 0;       // in seconds, on all devices
	double clockError = 0; // of this device
	char account = 0;
	bool isOnline = true;
	CloudState cloud{};
	bool isNewAccount = false; // nobody has signed in to it yet
	rlim_t longestFile = RLIM_INFINITY; // the process dies while it writes a longer one
};

struct Report {
	Wins wins;
	bool hasNotice = false; // the player is about to be told that two games have met
	bool hasRestarted = false;
	bool hasDeleted = false;
};

// The game's save in the process of one device. It does what it is ordered to, and then all that follows without
// further time.
class GameOnDevice : public SaveFixture {
protected:
	// The connection is checked once. Every process begins with the result, and has no threads for further requests.
	GameOnDevice() {
		Connect();
		NetworkConnection::StopNetworkConnectionChecks();
		WorkerPool::Stop();
	}

	Report CarryOut(const std::string& deviceFolder, const Order& order) {
		const rlimit files{order.longestFile, RLIM_INFINITY};
		::setrlimit(RLIMIT_FSIZE, &files);
		report = {};
		isNewAccount = order.isNewAccount;
		device.reachable = order.isOnline ? Reachability::ReachableViaLocalAreaNetwork : Reachability::NotReachable;
		if (order.act == Act::Start) Begin(deviceFolder, order);
		if (!authentication->authenticated()) SignIn();
		cloudOfAll->SetState(order.isOnline ? order.cloud : CloudState::Fails);
		Settle();
		while (!isPaused && runningTime < order.time - birth) Frame(std::min(order.time - birth - runningTime, 30.0));
		Do(order);
		Settle();
		report.wins = WinsIn(*service->Load<RosterStorage>());
		report.hasNotice = LocalPersistenceDevice::playedElsewhere();
		return report;
	}

private:
	struct NoAnalytics : ISaveAnalytics {
		void Setup(std::shared_ptr<RosterStorage>, std::shared_ptr<PlayerStorage>,
			std::shared_ptr<InventoryStorage>) override {}
	};

	void Begin(const std::string& deviceFolder, const Order& order) {
		std::signal(SIGXFSZ, SIG_DFL); // FullDisk ignores it
		Folders::UseFolder(deviceFolder);
		Folders::Current().Create();
		Preferences::Use(Preferences::MakeDefault());
		LocalPersistencePlayer::ForgetPlayer();
		device.deviceId = Files::NameOf(deviceFolder);
		cloudOfAll = std::make_shared<SharedCloud>(deviceFolder + "/..");
		cloudOfAll->account = order.account;
		cloudOfAll->SetState(order.isOnline ? order.cloud : CloudState::Fails);
		now = now.AddSeconds(order.time + order.clockError);
		runningTime = 0;
		birth = order.time;
		Boot();
	}

	void Boot() {
		stop.Replace();
		authentication = Make<PlatformAuthenticationHandler>();
		PlatformAuthenticationHandler::ResetAuthentication();
		SignIn();
		service = Make<DataPersistenceService>(cloudOfAll, authentication, std::make_shared<NoAnalytics>());
		restart = GameRestartEvent::Bind([this](const std::string&) { isRestarting = true; });
		const Task<> start = service->Initialize(cloudOfAll->account, stop.token());
		while (!start.isEnded()) Frame(0.5);
		start.result();
	}

	void SignIn() {
		if (!NetworkConnection::isConnected()) return;
		authentication->Authenticate({std::make_shared<FakePlatformPlayer>(cloudOfAll->account, "token"), {},
			std::exchange(isNewAccount, false)});
	}

	void Frame(double seconds) {
		runningTime += seconds;
		now = now.AddSeconds(seconds);
		engine.Step(seconds);
		Settle();
	}

	void Settle() {
		for (int step = 0; step < 10; ++step) {
			WorkerPool::WaitUntilIdle(10);
			if (isPaused)
				MainThread::RunPosted(); // there are no frames
			else
				engine.Step(0);
		}
		if (!std::exchange(isRestarting, false)) return;
		report.hasRestarted = true;
		Scenes::EndAll();
		Boot();
	}

	void Do(const Order& order) {
		switch (order.act) {
		case Act::Win: return Win(order.win);
		case Act::Pause: isPaused = true; return AppStateChangedEvent::Trigger(ApplicationState::Paused);
		case Act::Resume:
			isPaused = false;
			now = now.AddSeconds(order.time - birth - runningTime);
			runningTime = order.time - birth;
			return AppStateChangedEvent::Trigger(ApplicationState::Focused);
		case Act::CloseNotice:
			// A restart takes the notice from the screen, and it comes again.
			if (!report.hasRestarted) LocalPersistenceDevice::SetPlayedElsewhere(false);
			return;
		case Act::SignIn:
			service->ForceSave();
			cloudOfAll->account = order.account;
			return GameRestartEvent::Trigger(std::string("another account"));
		case Act::DeleteAccount: return DeleteAccount();
		default: return;
		}
	}

	// Whoever comes back sees the game first.
	void Win(std::size_t win) {
		Input::Current().PressKey(Key::Enter);
		Frame(5);
		Input::Current().PressKey(Key::Enter);
		const auto critter = std::make_shared<CharacterInstance>();
		critter->SetUniqueId(std::to_string(win));
		service->Load<RosterStorage>()->TryAddCharacter(critter);
		service->Load<PlayerStorage>()->highestAchievedStage.Next();
		service->Save();
	}

	void DeleteAccount() {
		const auto settings = Make<OfflineSettingsClient>(*service);
		const Task<> deletion = settings->DeleteSave();
		while (!deletion.isEnded()) Frame(1);
		report.hasDeleted = deletion.outcome() == TaskOutcome::Done;
		if (report.hasDeleted) GameRestartEvent::Trigger(std::string("deleted"));
	}

	std::shared_ptr<SharedCloud> cloudOfAll;
	std::shared_ptr<DataPersistenceService> service;
	CancellationSource stop;
	Token restart;
	Report report;
	double birth = 0;
	bool isNewAccount = false;
	bool isPaused = false;
	bool isRestarting = false;
};
