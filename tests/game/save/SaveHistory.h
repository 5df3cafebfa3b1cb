#pragma once

#include "game/save/GameOnDevice.h"
#include "game/save/GameProcess.h"
#include "game/save/StoredGames.h"

#include <random>

// What happens to two or three devices of one player and their cloud copy. All of it follows from the seed.
class SaveHistory {
public:
	using CarryOut = std::function<Report(const std::string& deviceFolder, const Order&)>;

	SaveHistory(unsigned seed, const std::string& root, CarryOut carryOut)
		: random(seed), folder(Files::Join(root, std::to_string(seed))), stored(folder), carryOut(std::move(carryOut)) {
		for (const char* name : {"phone", "tablet", "laptop"}) {
			if (devices.size() == 2 && Roll(3) > 0) break;
			devices.push_back({.name = name, .folder = Files::Join(folder, name)});
			Files::CreateFolder(devices.back().folder);
		}
		campaign.winsForStage = std::array{1u, 3u, 0u}[static_cast<std::size_t>(Roll(3))];
		campaign.idlesAhead = Roll(3) == 0;
		Tell(campaign.winsForStage == 0 ? "A boss holds everybody"
										: "Wins for each stage: " + std::to_string(campaign.winsForStage));
		if (campaign.idlesAhead) Tell("Open games gain stages by themselves");
		isOneMachine = Roll(4) == 0;
		if (isOneMachine) Tell("All play on one machine, each with a data folder");
	}
	virtual ~SaveHistory() {
		devices.clear();
		Files::DeleteFolder(folder, true);
	}
	virtual void Play() = 0;

	std::string fault; // the first one
	std::string text;

protected:
	struct Device {
		std::string name;
		std::string folder;
		char account = 'a';
		double clockError = 0;
		bool isOnline = true;
		bool isPaused = false;
		std::unique_ptr<GameProcess<Order, Report>> game = {}; // null while it is not running
		Report last = {};
	};

	int Roll(int sides) { return static_cast<int>(random() % static_cast<unsigned>(sides)); }
	Device& AnyDevice() { return devices[static_cast<std::size_t>(Roll(static_cast<int>(devices.size())))]; }

	Order OrderTo(const Device& device, Act act) const {
		return {.act = act,
			.time = time,
			.clockError = device.clockError,
			.account = device.account,
			.isOnline = device.isOnline,
			.campaign = campaign,
			.isOneMachine = isOneMachine};
	}
	// Nothing if the process has ended by itself.
	std::optional<Report> Send(Device& device, const Order& order) {
		if (order.act == Act::Start) {
			device.game = std::make_unique<GameProcess<Order, Report>>(
				[this, &device](const Order& sent) { return carryOut(device.folder, sent); });
		}
		if (order.act != Act::Wait) device.isPaused = order.act == Act::Pause;
		return device.game->Do(order);
	}

	void Describe(const Device& device, Act act, const Report& report) {
		const Report& last = device.last;
		const bool isNews = report.hasRestarted || report.hasNotice != last.hasNotice ||
			report.progress.wins != last.progress.wins;
		if ((act == Act::Wait || act == Act::Touch) && !isNews) return;
		std::string line = device.name + " " + NameOf(act);
		if (act == Act::DeleteAccount && !report.hasDeleted) line += " in vain";
		if (report.hasRestarted) line += " and restarts";
		if (report.hasNotice) line += ", has a notice";
		Tell(line + ":" + ToText(report.progress) + "; cloud:" + ToText(stored.InCloud()));
	}
	void Tell(const std::string& what) { text += std::to_string(static_cast<int>(time)) + " s  " + what + "\n"; }
	void Fail(const Device& device, const std::string& what) {
		if (fault.empty()) fault = device.name + " " + what;
	}

	std::mt19937 random;
	const std::string folder;
	StoredGames stored;
	std::vector<Device> devices;
	Campaign campaign;
	bool isOneMachine = false;
	double time = 0;

private:
	const CarryOut carryOut;
};

// A failure prints its history. HISTORY=n repeats it exactly; with HISTORIES=m, so many from there on.
template<class History>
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
			History history(seed, folder.path(), [this](const auto&... order) { return CarryOut(order...); });
			history.Play();
			if (!history.fault.empty())
				ADD_FAILURE() << "History " << seed << ": " << history.fault << "\n" << history.text;
		}
	}
};
