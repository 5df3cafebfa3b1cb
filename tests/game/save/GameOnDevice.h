#pragma once

#include "game/critters/CharacterInstance.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/ISaveAnalytics.h"
#include "game/save/Progress.h"
#include "game/save/SaveFixture.h"
#include "game/save/SharedCloud.h"
#include "game/settings/OfflineSettingsClient.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/Input.h"

#include <sys/resource.h>

#include <csignal>

// A win is a touch too.
ENUM(Act, Start, Wait, Touch, Win, Pause, Resume, CloseNotice, SignIn, DeleteAccount);

// How the games of a history go on.
struct Campaign {
	unsigned winsForStage = 1; // 0: a boss holds all devices at one stage
	bool idlesAhead = false;   // a game that nobody touches gains stages too, and not only coins
};

struct Order {
	Act act{};
	std::size_t win = 0;
	double time = 0;       // in seconds, on all devices
	double clockError = 0; // of this device
	char account = 0;
	bool isOnline = true;
	CloudState cloud{};
	double answerTime = 0;     // of the cloud, in seconds
	bool isNewAccount = false; // nobody has signed in to it yet
	int steps = EndlessSteps;  // that a paused game is given, before the system freezes it
	rlim_t longestFile = RLIM_INFINITY; // the process dies while it writes a longer one
	Campaign campaign;
	bool isOneMachine = false;

	static constexpr int EndlessSteps = 10;
};

struct Report {
	Progress progress;
	bool hasNotice = false; // the player is about to be told that two games have met
	bool hasRestarted = false;
	bool hasDeleted = false;
	bool believesThereIsNoCopy = false; // as soon as the cloud says so once more
	double begin = 0; // of the present run
	// At the cloud copy, since the process began.
	int looks = 0;
	int looksOfFormerRuns = 0;
	int answeredLook = 0;
};

// The game's save in the process of one device. It does what it is ordered to, and then all that follows without
// further time. As long as the game is open, it also earns by itself.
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
		report.hasRestarted = report.hasDeleted = hasNews = false;
		if (isFrozen && order.act != Act::Resume) return report;
		isNewAccount = order.isNewAccount;
		campaign = order.campaign;
		device.reachable = order.isOnline ? Reachability::ReachableViaLocalAreaNetwork : Reachability::NotReachable;
		if (order.act == Act::Start) Begin(deviceFolder, order);
		if (!authentication->authenticated()) SignIn();
		cloudOfAll->SetState(order.isOnline ? order.cloud : CloudState::Fails);
		if (isFrozen)
			WakeUp(order.time);
		else
			WaitUntil(order.time);
		Do(order);
		Settle(order.steps);
		isFrozen = isPaused && order.steps < Order::EndlessSteps;
		report.progress = Progress(
			*service->Load<RosterStorage>(), *service->Load<PlayerStorage>(), *service->Load<InventoryStorage>());
		report.looks = cloudOfAll->looks;
		report.answeredLook = cloudOfAll->answeredLook;
		report.hasNotice = LocalPersistenceDevice::playedElsewhere();
		report.believesThereIsNoCopy = LocalPersistencePlayer::cloudCopyMissingSince() != 0 ||
			(authentication->isNewAccount() && !cloudOfAll->hadCopy);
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
		device.deviceId = order.isOneMachine ? "machine" : Files::NameOf(deviceFolder);
		cloudOfAll = std::make_shared<SharedCloud>(deviceFolder + "/..");
		cloudOfAll->account = order.account;
		cloudOfAll->answerTime = order.answerTime;
		cloudOfAll->SetState(order.isOnline ? order.cloud : CloudState::Fails);
		now = now.AddSeconds(order.time + order.clockError);
		runningTime = 0;
		birth = order.time;
		Boot();
	}

	void Boot() {
		stop.Replace();
		report.begin = birth + runningTime;
		report.looksOfFormerRuns = cloudOfAll->looks;
		cloudOfAll->hadCopy = false;
		authentication = Make<PlatformAuthenticationHandler>();
		PlatformAuthenticationHandler::ResetAuthentication();
		SignIn();
		service = Make<DataPersistenceService>(cloudOfAll, authentication, std::make_shared<NoAnalytics>());
		news = service->gamesMet().Bind([this] { hasNews = true; });
		restart = GameRestartEvent::Bind([this] { isRestarting = true; });
		const Task<> start = service->Initialize(cloudOfAll->account, stop.token());
		while (!start.isEnded()) Frame(0.5);
		start.result();
	}

	void SignIn() {
		if (!NetworkConnection::isConnected()) return;
		authentication->Authenticate({std::make_shared<FakePlatformPlayer>(cloudOfAll->account, "token"), {},
			std::exchange(isNewAccount, false)});
	}

	void WaitUntil(double time) {
		Settle();
		while (runningTime < time - birth) {
			const double step = std::min(time - birth - runningTime, cloudOfAll->isAnswering() ? 1.0 : 100.0);
			if (!isPaused) {
				Frame(step);
			} else {
				Advance(step);
				Settle();
			}
		}
	}
	// The running time stands still while the device sleeps.
	void WakeUp(double time) {
		const double slept = time - birth - runningTime;
		Advance(slept);
		runningTime -= slept;
		device.up += TimeSpan::FromSeconds(slept);
		birth += slept;
	}
	void Frame(double seconds) {
		Advance(seconds);
		if (seconds > 1) Idle();
		engine.Step(seconds);
		Settle();
	}
	void Advance(double seconds) {
		runningTime += seconds;
		now = now.AddSeconds(seconds);
		cloudOfAll->Pass(seconds);
	}

	void Settle(int steps = Order::EndlessSteps) {
		for (int step = 0; step < steps; ++step) {
			WorkerPool::WaitUntilIdle(10);
			if (isPaused)
				MainThread::RunPosted(); // there are no frames
			else
				engine.Step(0);
		}
		WorkerPool::WaitUntilIdle(10);
		if (!std::exchange(isRestarting, false)) return;
		report.hasRestarted = true;
		Scenes::EndAll();
		Boot();
	}

	void Do(const Order& order) {
		switch (order.act) {
		case Act::Touch: return Input::Current().PressKey(Key::Enter);
		case Act::Win: return Win(order.win);
		case Act::Pause: isPaused = true; return AppStateChangedEvent::Trigger(ApplicationState::Paused);
		case Act::Resume: isPaused = false; return AppStateChangedEvent::Trigger(ApplicationState::Focused);
		case Act::CloseNotice:
			// A restart takes the notice from the screen, and it comes again. So does news at the same moment.
			if (!report.hasRestarted && !hasNews) LocalPersistenceDevice::SetPlayedElsewhere(false);
			return;
		case Act::SignIn:
			service->ForceSave();
			cloudOfAll->account = order.account;
			return GameRestartEvent::Trigger(RestartReason::Debugging);
		case Act::DeleteAccount: return DeleteAccount();
		default: return;
		}
	}

	void Win(std::size_t win) {
		Input::Current().PressKey(Key::Enter);
		const auto critter = std::make_shared<CharacterInstance>();
		critter->SetUniqueId(std::to_string(win));
		const auto roster = service->Load<RosterStorage>();
		roster->TryAddCharacter(critter);
		const bool isLast = campaign.winsForStage != 0 && roster->characters.size() % campaign.winsForStage == 0;
		if (isLast) service->Load<PlayerStorage>()->highestAchievedStage.Next();
		service->Save();
	}

	void Idle() {
		service->Load<InventoryStorage>()->AddCurrency(ItemType::SoftCurrency, 1);
		if (campaign.idlesAhead && ++idleFrames % 20 == 0) service->Load<PlayerStorage>()->highestAchievedStage.Next();
		service->Save();
	}

	void DeleteAccount() {
		const auto settings = Make<OfflineSettingsClient>(*service);
		const Task<> deletion = settings->DeleteSave();
		while (!deletion.isEnded()) Frame(1);
		report.hasDeleted = deletion.outcome() == TaskOutcome::Done;
		if (report.hasDeleted) GameRestartEvent::Trigger(RestartReason::Debugging);
	}

	std::shared_ptr<SharedCloud> cloudOfAll;
	std::shared_ptr<DataPersistenceService> service;
	CancellationSource stop;
	Token restart;
	Token news;
	Report report;
	Campaign campaign;
	double birth = 0; // the time of the history at which the running time was 0
	int idleFrames = 0;
	bool isNewAccount = false;
	bool isPaused = false;
	bool isFrozen = false;
	bool isRestarting = false;
	bool hasNews = false; // two games have met during the present order
};
