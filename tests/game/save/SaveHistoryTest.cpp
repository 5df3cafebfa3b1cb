#include "game/save/GameOnDevice.h"
#include "game/save/GameProcess.h"
#include "game/save/StoredWins.h"
#include "kit/DiskImage.h"

#include <random>

namespace {

struct Device {
	std::string name;
	std::string folder;
	char account = 'a';
	double clockError = 0;
	bool isOnline = true;
	bool isPaused = false;
	std::unique_ptr<GameProcess<Order, Report>> game = {}; // null while it is not running
	Report last = {};
	std::optional<DiskImage> backup = {};

	Wins known = {};    // what the player has won or seen here
	Wins saved = {};    // of that, what outlasts the process
	Wins replaced = {}; // by this device, here or in the cloud; the player has not been told yet
};

// Two or three devices of one player and their cloud copy, to which random things happen. After each step, two things
// must hold: whatever was safe is still in the cloud, in the device's save or in a backup, and nothing has gone from a
// device without a word to the player.
class SaveHistory {
public:
	using CarryOut = std::function<Report(const std::string& deviceFolder, const Order&)>;

	SaveHistory(unsigned seed, const std::string& root, CarryOut carryOut)
		: random(seed), folder(Files::Join(root, std::to_string(seed))), carryOut(std::move(carryOut)), stored(folder) {
		for (const char* name : {"phone", "tablet", "laptop"}) {
			if (devices.size() == 2 && Roll(3) > 0) break;
			devices.push_back({.name = name, .folder = Files::Join(folder, name)});
			Files::CreateFolder(devices.back().folder);
		}
	}
	~SaveHistory() {
		devices.clear();
		Files::DeleteFolder(folder, true);
	}

	void Play() {
		for (int step = 0; step < 40 && fault.empty(); ++step) LetSomethingHappen();
		if (fault.empty()) ExpectAgreement();
	}

	std::string fault; // the first one
	std::string text;

private:
	int Roll(int sides) { return static_cast<int>(random() % static_cast<unsigned>(sides)); }

	void LetSomethingHappen() {
		Device& device = devices[static_cast<std::size_t>(Roll(static_cast<int>(devices.size())))];
		const int roll = Roll(24);
		if (roll == 0) return SetCloud(CloudState::Answers);
		if (roll == 1) return SetCloud(static_cast<CloudState>(Roll(5)));
		if (roll == 2) return Connect(device, !device.isOnline);
		if (!device.game) return roll < 5 ? Mistreat(device) : Start(device);
		if (device.isPaused) return roll < 10 ? Kill(device) : Do(device, Act::Resume);
		if (device.last.hasNotice && roll < 6) return Do(device, Act::CloseNotice);
		if (roll == 3) return Kill(device);
		if (roll == 4) return Do(device, Act::SignIn);
		if (roll == 5 && device.isOnline) return Do(device, Act::DeleteAccount); // the settings refuse it offline
		if (roll == 6) return Pass(1);
		if (roll < 9) return Pass(6);
		if (roll < 12) return Pass(301);
		Do(device, roll < 15 ? Act::Pause : Act::Win);
	}

	void SetCloud(CloudState state) {
		cloud = state;
		Tell("The cloud " + NameOf(state));
	}

	void Connect(Device& device, bool isOnline) {
		device.isOnline = isOnline;
		Tell(device.name + (isOnline ? " is online" : " is offline"));
	}

	// While its game is closed.
	void Mistreat(Device& device) {
		if (Roll(2) == 0) {
			device.clockError = (Roll(20) - 10) * 86400.0;
			Tell(device.name + " has another time");
		} else if (!device.backup) {
			device.backup.emplace(device.folder);
			Tell(device.name + " is backed up");
		} else {
			device.backup->Restore();
			device.last = {};
			device.known = device.saved = stored.InSaves(device.folder);
			Tell(device.name + " is restored:" + ToText(device.known));
		}
	}

	void Start(Device& device) {
		device.game = std::make_unique<GameProcess<Order, Report>>(
			[this, &device](const Order& order) { return carryOut(device.folder, order); });
		Do(device, Act::Start);
	}

	void Kill(Device& device) {
		device.game.reset();
		device.known = device.saved;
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
		if (act != Act::Wait) device.isPaused = act == Act::Pause;
		const Order order = OrderTo(device, act);
		const Wins inPlay = stored.InCloud() | stored.InSaves(device.folder);
		const Wins all = act == Act::DeleteAccount ? stored.InAll() : Wins();

		// Also if the game is killed meanwhile: it may have saved the win.
		if (act == Act::Win) wonBy[device.account].set(winCount++);
		if (const std::optional<Report> report = device.game->Do(order)) {
			Describe(device, act, *report);
			TakeReport(device, order, *report);
		} else if (order.longestFile != RLIM_INFINITY) {
			Tell(device.name + " " + NameOf(act) + ", while it writes:");
			Kill(device);
		} else {
			Fail(device, "crashes");
		}

		if (act == Act::DeleteAccount) {
			device.saved &= stored.InSaves(device.folder);
			if (!device.game) device.known = device.saved;
			deleted |= all & ~stored.InAll();
			hasDeleted |= device.isOnline && cloud != CloudState::Fails; // whatever the service answers
		} else {
			CheckWins(device, inPlay);
		}
	}

	Order OrderTo(const Device& device, Act act) {
		Order order{act, winCount, time, device.clockError, device.account, device.isOnline, cloud};
		if (device.isOnline) order.isNewAccount = accounts.insert(device.account).second;
		if (isEnding) return order;
		if (Roll(30) == 0) order.longestFile = static_cast<rlim_t>(Roll(4000));
		if (act == Act::Start && !hasLied && Roll(4) == 0) {
			// Once only: nothing helps against a service that goes on denying what it has.
			hasLied = true;
			order.cloud = CloudState::DeniesTheCopy;
			Tell("The cloud DeniesTheCopy once");
		}
		return order;
	}

	void TakeReport(Device& device, const Order& order, const Report& report) {
		const Report last = std::exchange(device.last, report);
		if (order.act == Act::Win) device.known.set(order.win);
		if (report.hasRestarted || order.act == Act::Pause) device.saved = device.known;
		// A restart may also come before the win.
		if (order.act == Act::Win && report.wins[order.win]) device.saved.reset(order.win);
		if (report.hasDeleted) device.known = device.replaced = {};
		device.known |= report.wins;
		if (last.hasNotice && !report.hasNotice && !report.hasDeleted && order.act != Act::CloseNotice)
			Fail(device, "forgets its notice");
	}

	void CheckWins(Device& device, const Wins& formerlyInPlay) {
		const Wins inPlay = stored.InCloud() | stored.InSaves(device.folder);
		const Wins replaced = (formerlyInPlay | device.saved) & ~inPlay & ~deleted;
		const Wins lost = replaced & ~stored.InBackups();
		// To a device that is given an old copy, a newer one looks as if nobody had written it.
		if (lost.any() && cloud != CloudState::AnswersFromOldCache) Fail(device, "has destroyed" + ToText(lost));

		device.replaced |= replaced;
		const Wins missing = device.known & wonBy[device.account] & ~device.last.wins;
		if (device.last.hasNotice) told |= std::exchange(device.replaced, {}) | missing;
		if (device.game && (missing & ~told).any()) Fail(device, "misses without a word" + ToText(missing & ~told));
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
		std::size_t furthest = (stored.InCloud() & ours).count();
		for (const Device& device : devices)
			furthest = std::max(furthest, (stored.InSaves(device.folder) & ours).count());

		for (int round = 0; round < 3; ++round) { // a deletion that failed can cost one more
			for (Device& device : devices) {
				if (device.game)
					Do(device, Act::Resume);
				else
					Start(device);
				Pass(301);
				Do(device, Act::Pause);
			}
		}
		for (const Device& device : devices) {
			if (device.last.wins != (stored.InCloud() & ours)) Fail(device, "does not agree with the cloud");
			if (!hasDeleted && device.last.wins.count() < furthest) Fail(device, "is behind");
		}
	}

	void Describe(const Device& device, Act act, const Report& report) {
		const Report& last = device.last;
		const bool isNews = report.hasRestarted || report.hasNotice != last.hasNotice || report.wins != last.wins;
		if (act == Act::Wait && !isNews) return;
		std::string line = device.name + " " + NameOf(act);
		if (act == Act::DeleteAccount && !report.hasDeleted) line += " in vain";
		if (report.hasRestarted) line += " and restarts";
		if (report.hasNotice) line += ", has a notice";
		Tell(line + ":" + ToText(report.wins) + "; cloud:" + ToText(stored.InCloud()));
	}
	void Tell(const std::string& what) { text += std::to_string(static_cast<int>(time)) + " s  " + what + "\n"; }
	void Fail(const Device& device, const std::string& what) {
		if (fault.empty()) fault = device.name + " " + what;
	}

	std::mt19937 random;
	const std::string folder;
	const CarryOut carryOut;
	StoredWins stored;
	std::vector<Device> devices;
	CloudState cloud{};
	double time = 0;
	bool hasLied = false;
	bool hasDeleted = false; // so the game that got furthest need not win
	bool isEnding = false;

	std::set<char> accounts;
	std::map<char, Wins> wonBy; // by account
	std::size_t winCount = 0;
	Wins deleted; // on purpose
	Wins told; // replaced, and the player knows it
};

// A failure prints its history. HISTORY=n repeats it exactly; with HISTORIES=m, so many from there on.
class SaveHistories : public GameOnDevice, public testing::WithParamInterface<unsigned> {
protected:
	void Play(unsigned count) {
		const char* only = std::getenv("HISTORY");
		if (!only) return Play(GetParam() * count, count);
		const char* many = std::getenv("HISTORIES");
		if (GetParam() == 0) Play(Parse<unsigned>(only), many ? Parse<unsigned>(many) : 1);
	}

private:
	void Play(unsigned first, unsigned count) {
		for (unsigned seed = first; seed < first + count; ++seed) {
			SaveHistory history(seed, folder.path(), [this](const auto&... order) { return CarryOut(order...); });
			history.Play();
			if (!history.fault.empty())
				ADD_FAILURE() << "History " << seed << ": " << history.fault << "\n" << history.text;
		}
	}
};

using SaveHistoryTest = SaveHistories;
using SaveHistoryLong = SaveHistories;

} // namespace

TEST_P(SaveHistoryTest, LosesNothingAndSaysSo) { Play(3); }
INSTANTIATE_TEST_SUITE_P(, SaveHistoryTest, testing::Range(0u, 4u));

TEST_P(SaveHistoryLong, LosesNothingAndSaysSo) { Play(250); }
INSTANTIATE_TEST_SUITE_P(, SaveHistoryLong, testing::Range(0u, 8u));
