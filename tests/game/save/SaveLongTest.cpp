#include "game/critters/CharacterInstance.h"
#include "game/save/SaveData.h"
#include "game/save/SaveFiles.h"
#include "game/save/SaveSettings.h"
#include "game/save/storages/RosterStorage.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/Files.h"

#include <gtest/gtest.h>

#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <random>
#include <thread>

namespace {

SaveFiles FilesIn(const std::string& folder) {
	return {folder, {"Tq7WmZbK4vNs8PhLe2YdRc5GuXa9JfHo", "qHwTnBvLcXmRkZpD", {}}};
}

// A save in which every critter carries the same number, so that a mixture of two saves is noticed.
SaveData SaveOf(std::int64_t number) {
	SaveData save;
	save.timestamp = number;
	for (int i = 0; i < 200; ++i) {
		const auto critter = std::make_shared<CharacterInstance>();
		critter->SetUniqueId("critter " + std::to_string(i));
		critter->SetXp(number);
		save.Get<RosterStorage>()->TryAddCharacter(critter);
	}
	return save;
}

// Saves one state after the other and reports each as soon as it is safe, until the process is killed.
[[noreturn]] void SaveForEver(const std::string& folder, std::int64_t number, int report) {
	SaveFiles files = FilesIn(folder);
	files.LoadData();
	while (true) {
		files.Write(SaveOf(++number));
		if (::write(report, &number, sizeof number) != sizeof number) _exit(1);
	}
}

} // namespace

TEST(SaveLong, LosesNothingReportedAsSavedWhenKilledAThousandTimes) {
	const TestFolder root;
	const std::string folder = Files::Join(root.path(), "p1_Data");
	std::mt19937 random(1);
	std::int64_t saved = 0;
	int damaged = 0;
	for (int life = 0; life < 1000; ++life) {
		int report[2];
		ASSERT_EQ(::pipe(report), 0);
		const pid_t child = ::fork();
		ASSERT_GE(child, 0);
		if (child == 0) SaveForEver(folder, saved, report[1]);
		::close(report[1]);

		// Killed somewhere in the next save or soon after it, however fast the machine is.
		const auto birth = std::chrono::steady_clock::now();
		std::int64_t reported = 0;
		ASSERT_EQ(::read(report[0], &reported, sizeof reported), sizeof reported);
		std::this_thread::sleep_for((std::chrono::steady_clock::now() - birth) * (random() % 100) / 100);
		::kill(child, SIGKILL);
		::waitpid(child, nullptr, 0);
		while (::read(report[0], &reported, sizeof reported) == sizeof reported) {
		}
		::close(report[0]);

		const std::size_t files = Files::FilesIn(folder).size();
		std::optional<SaveData> save = FilesIn(folder).LoadData();
		ASSERT_TRUE(save);
		damaged += Files::FilesIn(folder).size() < files;
		// The last write may have ended without the time to say so.
		ASSERT_TRUE(save->timestamp == reported || save->timestamp == reported + 1) << reported;
		ASSERT_EQ(save->Get<RosterStorage>()->characters.size(), 200u);
		for (const auto& [id, critter] : save->Get<RosterStorage>()->characters) {
			ASSERT_EQ(critter->xp(), save->timestamp);
		}
		saved = save->timestamp;
	}
	// Else no process was killed in the middle of a file, and this test shows nothing.
	EXPECT_GT(damaged, 0);
}
