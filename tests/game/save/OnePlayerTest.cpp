#include "game/save/SaveHistory.h"

namespace {

// One player takes up one device after the other, with a perfect service. What is left open goes on by itself. So
// everything won must be there at once, nothing may be said, and no game may restart under the player's hands.
class OnePlayer : public SaveHistory {
public:
	OnePlayer(unsigned seed, const std::string& root, CarryOut carryOut)
		: SaveHistory(seed, root, std::move(carryOut)), answerTime(Roll(3) == 0 ? 2 : 0) {
		if (answerTime > 0) Tell("The cloud is slow");
	}

	void Play() override {
		for (int session = 0; session < 10 && fault.empty(); ++session) {
			Device& device = AnyDevice();
			ComeTo(device);
			for (int win = Roll(8); win >= 0 && fault.empty(); --win) {
				if (Roll(5) == 0) OpenOrClose(AnyDevice(), device);
				Win(device);
				Pass(Roll(10) == 0 ? Roll(400) : Roll(50));
			}
			Leave(device);
			// Now and then the next device follows at once.
			if (Roll(3) > 0) StayAway(device, Roll(3600));
			if (Roll(2) == 0) Click(AnyDevice());
		}
		if (!campaign.idlesAhead && stored.InBackups().wins.any()) Fail(devices.front(), "keeps a needless backup");
	}

private:
	void ComeTo(Device& device) {
		const Progress copy = stored.InCloud();
		entered = &device;
		// The network may be back later than the player, who tries it all the same.
		const bool isPrompt = device.isOnline = time == 0 || Roll(3) > 0;
		Do(device, !device.game ? Act::Start : device.isPaused ? Act::Resume : Act::Touch);
		for (int left = device.isOnline ? 0 : Roll(45); left > 0; left -= 5) {
			Pass(5);
			Do(device, Act::Touch);
		}
		device.isOnline = true;
		for (int second = 0; second < 5; ++second) {
			Pass(1);
			if (answerTime > 0) Do(device, Act::Touch);
		}
		entered = opened = nullptr;
		const Progress& game = device.last.progress;
		if (game.wins != wins) Fail(device, "lacks a win");
		if (isPrompt && !campaign.idlesAhead && game.earnings < copy.earnings) Fail(device, "lacks earnings");
	}

	void Win(Device& device) {
		if (time - lastTouch >= 60) entered = &device; // another window was opened meanwhile
		Do(device, Act::Touch);
		Pass(5);
		entered = nullptr;
		Do(device, Act::Win);
		wins.set(winCount++);
	}

	// The game stays open, goes to the background, or ends.
	void Leave(Device& device) {
		const int way = Roll(3);
		if (way > 0) Do(device, Act::Pause);
		if (way > 1) {
			Pass(5); // for the last upload
			device.game.reset();
			Tell(device.name + " is closed");
		}
		Pass(70);
		if (stored.InCloud().wins != wins) Fail(device, "has not published all wins");
	}

	// Another window, without playing there.
	void OpenOrClose(Device& other, const Device& played) {
		if (&other == &played) return;
		opened = &other;
		Do(other, !other.game ? Act::Start : other.isPaused ? Act::Resume : Act::Pause);
		Pass(5);
	}

	// Into an open window, to see what it is or to reach its corner. Then it is closed.
	void Click(Device& device) {
		if (!device.game || device.isPaused) return;
		entered = &device;
		Do(device, Act::Touch);
		Pass(Roll(4));
		Do(device, Act::Pause);
		Pass(5);
		entered = nullptr;
	}

	void StayAway(const Device& last, double seconds) {
		const bool earns = last.game && !last.isPaused;
		for (; seconds > 0 && fault.empty(); seconds -= 400) {
			const std::int64_t earnings = last.last.progress.earnings;
			Pass(400);
			if (earns && stored.InCloud().earnings < earnings) Fail(last, "does not publish what it earns");
		}
	}

	// In portions, so that the devices live at the same time.
	void Pass(double seconds) {
		for (const double end = time + seconds; time < end && fault.empty();) {
			time = std::min(end, time + (end - time > 100 ? 100 : 10));
			for (Device& device : devices) {
				if (device.game) Do(device, Act::Wait);
			}
		}
	}

	void Do(Device& device, Act act) {
		Order order = OrderTo(device, act);
		if (act == Act::Touch || act == Act::Win) lastTouch = time;
		order.win = winCount;
		order.answerTime = answerTime;
		order.isNewAccount = time == 0;
		const std::optional<Report> report = Send(device, order);
		if (!report) return Fail(device, "crashes");
		Describe(device, act, *report);
		device.last = *report;
		if (report->hasNotice) Fail(device, "tells of two games");
		if (report->hasRestarted && &device != entered && &device != opened) Fail(device, "restarts without need");
	}

	const double answerTime; // in seconds
	const Device* entered = nullptr; // the player is just coming to it
	const Device* opened = nullptr;  // and nobody has touched it since
	double lastTouch = 0;
	Wins wins;
	std::size_t winCount = 0;
};

using OnePlayerTest = SaveHistories<OnePlayer>;
using OnePlayerLong = SaveHistories<OnePlayer>;

} // namespace

TEST_P(OnePlayerTest, LosesNothingAndIsToldNothing) { Play(1); }
INSTANTIATE_TEST_SUITE_P(, OnePlayerTest, testing::Range(0u, 2u));

TEST_P(OnePlayerLong, LosesNothingAndIsToldNothing) { Play(50); }
INSTANTIATE_TEST_SUITE_P(, OnePlayerLong, testing::Range(0u, 8u));
