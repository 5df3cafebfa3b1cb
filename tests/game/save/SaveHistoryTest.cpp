#include "game/save/SaveHistory.h"
#include "kit/DiskImage.h"

#include <set>

namespace {

// Random things happen, good and bad. After each step, three things must hold: whatever was safe is still in the cloud,
// in the device's save or in a backup, the furthest stage among it, and no win has gone from a device without a word to
// the player.
class RandomHistory : public SaveHistory {
public:
	using SaveHistory::SaveHistory;

	void Play() override {
		for (int step = 0; step < 40 && fault.empty(); ++step) LetSomethingHappen();
		if (fault.empty()) ExpectAgreement();
	}

private:
	struct Memory {
		Wins known; // what the player has won or seen on this device
		Wins saved; // of that, what outlasts the process
		Wins replaced; // by this device, here or in the cloud; the player has not been told yet

		// What is won before the service has told which game goes on is given up for another game without a word.
		Wins early;
		double cameIn = 0;
		double lastTouch = 0;
		bool isTouched = false; // since the player came in
		double lastOrder = 0;
		double lastWait = 0; // for an answer of the service
		int formerLooks = 0; // at the cloud copy, before the player came in
	};

	void LetSomethingHappen() {
		Device& device = AnyDevice();
		const int roll = Roll(25);
		if (roll == 24) return SpendADay(device, AnyDevice());
		if (roll == 0) return SetCloud(CloudState::Answers);
		if (roll == 1) return SetCloud(static_cast<CloudState>(Roll(7)));
		if (roll == 2) return Connect(device, !device.isOnline);
		if (!device.game) return roll < 5 ? Mistreat(device) : Do(device, Act::Start);
		if (device.isPaused) return roll < 10 ? Kill(device) : Resume(device);
		if (device.last.hasNotice && roll < 6) return Do(device, Act::CloseNotice);
		if (roll == 3) return Kill(device);
		if (roll == 4) return Do(device, Act::SignIn);
		if (roll == 5 && device.isOnline) return Do(device, Act::DeleteAccount); // the settings refuse it offline
		if (roll == 6) return Pass(1);
		if (roll == 7) return Pass(70);
		if (roll < 11) return Pass(301);
		if (roll == 11) return Do(device, Act::Touch);
		if (roll < 15) return Do(device, Act::Pause);
		Win(device);
	}

	// Two games meet once. Then one device is played all day. The other gets further by itself, and is closed at last.
	void SpendADay(Device& played, Device& left) {
		if (&played == &left) return;
		Open(left);
		Open(played);
		for (int session = 0; session < 4; ++session) {
			Pass(1800);
			Open(played);
			if (played.game) Do(played, Act::Pause);
		}
		if (left.game && !left.isPaused) Do(left, Act::Pause);
	}
	void Open(Device& device) {
		if (fault.empty() && (!device.game || device.isPaused)) Do(device, device.game ? Act::Resume : Act::Start);
		if (fault.empty() && device.game) Win(device);
	}

	struct Stock {
		Wins all, backups;
	};
	Stock TakeStock() { return {stored.InAll().wins, stored.InBackups().wins}; }
	// A win whose backup is gone may also give way elsewhere.
	void NoteDeletions(const Stock& before) {
		const Stock now = TakeStock();
		deleted |= (before.all & ~now.all) | (before.backups & ~now.backups);
	}

	void SetCloud(CloudState state) {
		cloud = state;
		Tell("The cloud " + NameOf(state));
	}

	void Connect(Device& device, bool isOnline) {
		device.isOnline = isOnline;
		Tell(device.name + (isOnline ? " is online" : " is offline"));
	}

	// Whoever comes back sees the game before winning anything.
	void Win(Device& device) {
		Do(device, Act::Touch);
		Pass(5);
		if (device.game && fault.empty()) Do(device, Act::Win);
	}

	// The network often needs some seconds longer than the player.
	void Resume(Device& device) {
		const bool isLate = device.isOnline && Roll(4) == 0;
		if (isLate) Connect(device, false);
		Do(device, Act::Resume);
		if (!isLate) return;
		Pass(5);
		Connect(device, true);
	}

	// While its game is closed.
	void Mistreat(Device& device) {
		const Stock before = TakeStock();
		ChangeFolder(device);
		NoteDeletions(before);
	}
	void ChangeFolder(Device& device) {
		switch (Roll(4)) {
		case 0: device.clockError = (Roll(20) - 10) * 86400.0; return Tell(device.name + " has another time");
		case 1: {
			const auto [backup, isNew] = backups.try_emplace(device.name, device.folder);
			if (isNew) return Tell(device.name + " is backed up");
			backup->second.Restore();
			return TakeFolder(device, "is restored");
		}
		case 2: {
			const Device& other = AnyDevice();
			if (&other == &device) return;
			Files::DeleteFolder(device.folder, true);
			std::filesystem::copy(other.folder, device.folder, std::filesystem::copy_options::recursive);
			device.account = other.account;
			givenUp |= memories[other.name].early;
			return TakeFolder(device, "is given the folder of " + other.name);
		}
		default:
			Files::DeleteFolder(device.folder, true);
			Files::CreateFolder(device.folder);
			return TakeFolder(device, "is empty");
		}
	}
	void TakeFolder(Device& device, const std::string& what) {
		device.last = {};
		const Progress found = stored.InSaves(device.folder);
		Memory& memory = memories[device.name];
		memory.known = memory.saved = found.wins;
		Tell(device.name + " " + what + ":" + ToText(found));
	}

	void Kill(Device& device) {
		device.game.reset();
		Memory& memory = memories[device.name];
		givenUp |= std::exchange(memory.early, {});
		memory.known = memory.saved;
		Tell(device.name + " is killed");
	}

	void Pass(double seconds) {
		time += seconds;
		Tell(std::to_string(static_cast<int>(seconds)) + " s pass");
		for (Device& device : devices) {
			if (device.game && fault.empty()) Do(device, Act::Wait);
		}
	}

	void Do(Device& device, Act act) {
		if (act == Act::SignIn) device.account = device.account == 'a' ? 'b' : 'a';
		const Order order = FaultyOrderTo(device, act);
		const Progress inPlay = stored.InCloud() | stored.InSaves(device.folder);
		const Wins cloudCopy = stored.InCloud().wins;
		const Progress all = stored.InAll();
		const Stock before = TakeStock();

		// Also if the game is killed meanwhile: it may have saved the win.
		if (act == Act::Win) wonBy[device.account].set(winCount++);
		if (const std::optional<Report> report = Send(device, order)) {
			Describe(device, act, *report);
			TakeReport(device, order, *report);
		} else if (order.longestFile != RLIM_INFINITY) {
			Tell(device.name + " " + NameOf(act) + ", while it writes:");
			Kill(device);
		} else {
			Fail(device, "crashes");
		}

		if (act == Act::DeleteAccount) {
			Memory& memory = memories[device.name];
			memory.saved &= stored.InSaves(device.folder).wins;
			if (!device.game) memory.known = memory.saved;
			NoteDeletions(before);
			if (device.last.hasNotice) told |= stored.InBackups().wins;
			// Also in vain: the player has given up what lay there.
			deleted |= cloudCopy;
			hasDeleted |= device.isOnline && cloud != CloudState::Fails; // whatever the service answers
		} else {
			CheckAbsence(device, cloudCopy);
			CheckWins(device, inPlay.wins);
			if (stored.InAll().stage < all.stage && cloud != CloudState::AnswersFromOldCache)
				Fail(device, "has destroyed the game that got to " + all.stage.ToText());
		}
	}

	Order FaultyOrderTo(const Device& device, Act act) {
		Order order = OrderTo(device, act);
		order.win = winCount;
		order.cloud = cloud;
		if (device.isOnline) order.isNewAccount = accounts.insert(device.account).second;
		if (isEnding) return order;
		if (act == Act::Pause && Roll(2) == 0) order.steps = Roll(8);
		if (Roll(30) == 0) order.longestFile = static_cast<rlim_t>(Roll(4000));
		// Once only: nothing helps against a service that goes on denying what it has.
		const bool believesIt = order.isNewAccount || device.last.believesThereIsNoCopy;
		if (!hasLied && cloud == CloudState::Answers && !believesIt && Roll(40) == 0) {
			hasLied = true;
			order.cloud = CloudState::DeniesTheCopyOnce;
			Tell("The cloud " + NameOf(order.cloud));
		}
		return order;
	}

	void TakeReport(Device& device, const Order& order, const Report& report) {
		const Report last = std::exchange(device.last, report);
		const Wins& wins = report.progress.wins;
		Memory& memory = memories[device.name];
		NoteEarlyWins(device, order, last);
		if (order.act == Act::Win) memory.known.set(order.win);
		if (report.hasRestarted || order.act == Act::Pause) memory.saved = memory.known;
		// A restart may also come before the win.
		if (order.act == Act::Win && wins[order.win]) memory.saved.reset(order.win);
		// An old cache can bring the deleted game back for a while.
		if (report.hasDeleted && order.cloud == CloudState::AnswersFromOldCache) told |= memory.known;
		if (report.hasDeleted) memory.known = memory.replaced = {};
		memory.known |= wins;
		if (last.hasNotice && !report.hasNotice && !report.hasDeleted && order.act != Act::CloseNotice)
			Fail(device, "forgets its notice");
	}

	void NoteEarlyWins(const Device& device, const Order& order, const Report& last) {
		Memory& memory = memories[device.name];
		const bool isTouched = order.act == Act::Touch || order.act == Act::Win;
		// The first touch after a start or a resume may also ask anew.
		const bool asksAnew = !memory.isTouched && (device.last.looks > last.looks || !device.isOnline);
		const bool comesBack = isTouched && (asksAnew || time - std::max(memory.lastTouch, memory.cameIn) >= 60);
		if (isTouched) memory.lastTouch = time;
		memory.isTouched = isTouched || (memory.isTouched && order.act != Act::Start && order.act != Act::Resume);
		if (order.act == Act::Start || order.act == Act::Resume || comesBack) {
			memory.cameIn = time;
			memory.formerLooks = order.act == Act::Start ? 0 : last.looks;
			memory.early = {};
		}
		const auto isAnsweredIn = [&](const Report& report) { return report.answeredLook > memory.formerLooks; };
		if (order.act == Act::Win && !isAnsweredIn(last)) memory.early.set(order.win);
		if (device.last.hasRestarted) {
			givenUp |= memory.early & ~device.last.progress.wins;
			memory.isTouched = false;
			memory.cameIn = device.last.begin;
			memory.formerLooks = device.last.looksOfFormerRuns;
		}
		// They count from the answer on, or after a minute, and outlast the process with the next write.
		if (!isAnsweredIn(device.last)) memory.lastWait = time;
		if (order.act == Act::Pause || time - std::min(memory.lastWait, memory.cameIn + 60) >= 10) memory.early = {};
	}

	void CheckWins(Device& device, const Wins& formerlyInPlay) {
		Memory& memory = memories[device.name];
		const Wins inPlay = (stored.InCloud() | stored.InSaves(device.folder)).wins;
		const Wins replaced = (formerlyInPlay | memory.saved) & ~inPlay & ~deleted & ~givenUp;
		const Wins lost = replaced & ~stored.InBackups().wins;
		// To a device that is given an old copy, a newer one looks as if nobody had written it.
		if (cloud == CloudState::AnswersFromOldCache)
			told |= replaced;
		else if (lost.any())
			Fail(device, "has destroyed" + ToText(lost));

		memory.replaced |= replaced;
		const Wins missing = memory.known & wonBy[device.account] & ~device.last.progress.wins & ~givenUp;
		if (device.last.hasNotice) {
			const Wins givesWay = stored.InBackups().wins & ~device.last.progress.wins; // maybe still in the cloud
			told |= std::exchange(memory.replaced, {}) | missing | givesWay;
		}
		if (device.game && (missing & ~told).any()) Fail(device, "misses without a word" + ToText(missing & ~told));
	}

	// A game that nobody has touched for two minutes goes on by itself, wakes up and is closed, but replaces no play.
	void CheckAbsence(const Device& device, const Wins& formerCopy) {
		Memory& memory = memories[device.name];
		const double begin = std::exchange(memory.lastOrder, time);
		const Wins replaced = formerCopy & ~stored.InCloud().wins & ~deleted & ~told;
		if (begin - memory.lastTouch > 120 && cloud != CloudState::AnswersFromOldCache && replaced.any())
			Fail(device, "has replaced by itself" + ToText(replaced));
	}

	// Now everything works, so all devices must come to the game that got furthest.
	void ExpectAgreement() {
		isEnding = true;
		SetCloud(CloudState::Answers);
		for (Device& device : devices) {
			Connect(device, true);
			if (std::exchange(device.account, 'a') != 'a') Kill(device);
			if (device.game) Do(device, Act::Pause);
		}
		const Wins& ours = wonBy['a'];
		std::size_t furthest = (stored.InCloud().wins & ours & ~givenUp).count();
		for (const Device& device : devices)
			furthest = std::max(furthest, (stored.InSaves(device.folder).wins & ours & ~givenUp).count());

		for (int round = 0; round < 3; ++round) { // a deletion that failed can cost one more
			for (Device& device : devices) {
				Do(device, device.game ? Act::Resume : Act::Start);
				Do(device, Act::Touch);
				Pass(301);
				Do(device, Act::Pause);
			}
		}
		// Only with a stage for every win does the one with most of them always win.
		const bool isOrdered = !hasDeleted && campaign.winsForStage == 1 && !campaign.idlesAhead;
		for (const Device& device : devices) {
			const Wins& wins = device.last.progress.wins;
			if (wins != (stored.InCloud().wins & ours)) Fail(device, "does not agree with the cloud");
			if (isOrdered && wins.count() < furthest) Fail(device, "is behind");
		}
	}

	std::map<std::string, Memory> memories; // by device
	std::map<std::string, DiskImage> backups;
	CloudState cloud{};
	bool hasLied = false;
	bool hasDeleted = false; // so the game that got furthest need not win
	bool isEnding = false;

	std::set<char> accounts;
	std::map<char, Wins> wonBy; // by account
	std::size_t winCount = 0;
	Wins deleted; // by the player
	Wins givenUp; // before the service had answered
	Wins told; // replaced, and the player knows it
};

using SaveHistoryTest = SaveHistories<RandomHistory>;
using SaveHistoryLong = SaveHistories<RandomHistory>;

} // namespace

TEST_P(SaveHistoryTest, LosesNothingAndSaysSo) { Play(3); }
INSTANTIATE_TEST_SUITE_P(, SaveHistoryTest, testing::Range(0u, 4u));

TEST_P(SaveHistoryLong, LosesNothingAndSaysSo) { Play(250); }
INSTANTIATE_TEST_SUITE_P(, SaveHistoryLong, testing::Range(0u, 8u));
