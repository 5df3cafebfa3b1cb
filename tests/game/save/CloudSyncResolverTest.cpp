#include "game/save/CloudSyncResolver.h"

#include <gtest/gtest.h>

TEST(CloudSyncResolver, PrefersSupportThenTheAccountThenTheLaterSave) {
	const auto save = [](std::optional<std::string> account, const char* device, std::int64_t time) {
		return SaveSummary{{.accountId = account, .deviceId = device, .timestamp = time, .writes = {{device, 1}}}, {}};
	};
	const SaveSummary local = save("a", "d", 100);
	const struct {
		SaveSummary cloud;
		ResolverResult expected;
	} cases[] = {
		{save("a", "support", 1), ResolverResult::KeepCloudData},
		{save("A", "d", 1), ResolverResult::KeepCloudData},
		{save({}, "d", 1), ResolverResult::KeepCloudData},
		{save("a", "e", 100), ResolverResult::KeepLocalData},
		{save("a", "e", 101), ResolverResult::KeepCloudData},
	};
	for (const auto& [cloud, expected] : cases) {
		EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(local, &cloud), expected) << cloud.timestamp;
	}
	EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(local, nullptr), ResolverResult::KeepLocalData);

	// Written before the account was known, so it is nobody else's.
	const SaveSummary withoutOwner = save("", "d", 100), older = save("a", "d", 1);
	EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(withoutOwner, &older), ResolverResult::KeepLocalData);
}

TEST(CloudSyncResolver, FollowsOneRuleOnAllDevices) {
	using enum ResolverResult;
	const AreaIndex early(0, 0, 1), late(0, 5, 1);
	// The tablet went on from the phone's third write, and the phone did not know.
	const SaveHeader phone{.deviceId = "phone", .timestamp = 200, .writes = {{"phone", 5}}};
	const SaveHeader tablet{.deviceId = "tablet", .timestamp = 100, .writes = {{"phone", 3}, {"tablet", 1}}};
	const SaveHeader longer{.deviceId = "tablet", .timestamp = 1, .writes = {{"phone", 3}, {"tablet", 9}}};
	const SaveHeader third{.deviceId = "phone", .timestamp = 900, .writes = {{"phone", 3}}};
	const SaveHeader afterRewind{.deviceId = "phone", .timestamp = 50, .writes = {{"phone", 4}}};
	const SaveHeader anew{.deviceId = "phone", .timestamp = 200, .writes = {{"phone", 6}}, .newGames = 1};
	const SaveHeader deleted{.writes = {{"phone", 3}, {"tablet", 9}}, .newGames = 1};
	const SaveHeader idle{.deviceId = "phone", .timestamp = 900, .writes = {{"phone", 3}}};
	const SaveHeader idleElsewhere{.deviceId = "tablet", .timestamp = 800, .writes = {{"phone", 3}, {"tablet", 0}}};
	const SaveHeader damaged{.timestamp = 200, .hasLostStorage = true};
	const SaveHeader uncompared{.deviceId = "phone",
		.timestamp = 200,
		.writes = {{"phone", 9}},
		.unsharedWrites = 9,
		.awaitsCloudComparison = true};
	const struct {
		const char* name;
		SaveSummary local, cloud;
		ResolverResult expected;
	} cases[] = {
		{"later, but behind", {phone, early}, {tablet, late}, KeepCloudData},
		{"earlier, but ahead", {tablet, late}, {phone, early}, KeepLocalData},
		{"level and later", {phone, late}, {tablet, late}, KeepLocalData},
		{"level and earlier", {tablet, late}, {phone, late}, KeepCloudData},
		{"level and played longer, with a wrong clock", {longer, late}, {phone, late}, KeepLocalData},
		{"went on from the cloud copy after a rewind", {afterRewind, late}, {third, late}, KeepLocalData},
		{"the cloud copy went on from it", {third, late}, {tablet, late}, KeepCloudData},
		{"begun anew here", {anew, early}, {tablet, late}, KeepLocalData},
		{"begun anew there", {tablet, late}, {anew, early}, KeepCloudData},
		{"deleted by a request that seemed to fail", {phone, late}, {{.writes = {{"phone", 4}}, .newGames = 1}, {}},
			KeepLocalData},
		{"deleted there", {phone, late}, {deleted, {}}, KeepCloudData},
		{"deleted here, but ended before the answer", {longer, late}, {deleted, {}}, KeepCloudData},
		{"idled here", {idle, late}, {tablet, early}, KeepCloudData},
		{"idled there", {tablet, early}, {idle, late}, KeepLocalData},
		{"idled on both, and got further", {idle, late}, {idleElsewhere, early}, KeepLocalData},
		{"idled on both, and got no further", {idle, late}, {idleElsewhere, late}, KeepCloudData},
		{"its own copy, after a lost answer", {idle, late}, {idle, late}, KeepLocalData},
		{"uncompared and behind", {uncompared, early}, {tablet, late}, KeepCloudData},
		{"uncompared and level", {uncompared, late}, {tablet, late}, KeepCloudData},
		{"uncompared but ahead", {uncompared, late}, {tablet, early}, KeepLocalData},
		{"damaged here", {damaged, late}, {tablet, early}, KeepCloudData},
		{"damaged there", {tablet, early}, {damaged, late}, KeepLocalData},
		{"damaged there, but with the real progress", {uncompared, early}, {damaged, late}, Error},
		{"damaged there, nothing here", {{.awaitsCloudComparison = true}, {}}, {damaged, late}, KeepCloudData},
	};
	for (const auto& each : cases) {
		EXPECT_EQ(CloudSyncResolver::ResolveCloudSyncConflict(each.local, &each.cloud), each.expected) << each.name;
	}
}

// What happens, also depends on whether the player can still be moved to another save, or may go on elsewhere.
TEST(CloudSyncResolver, TakesNothingFromAPlayerAndReplacesNoForeignCopyInPassing) {
	using enum CloudMeeting::Step;
	using enum CloudMeeting::Loss;
	using enum MeetingMoment;
	const AreaIndex early(0, 0, 1), late(0, 5, 1);
	const SaveHeader phone{.deviceId = "phone", .timestamp = 200, .writes = {{"phone", 5}}};
	const SaveHeader known{.deviceId = "phone", .timestamp = 300, .writes = {{"phone", 5}}, .cloudVersion = 7};
	const SaveHeader shared{.deviceId = "phone", .timestamp = 100, .writes = {{"phone", 3}}};
	const SaveHeader tablet{.deviceId = "tablet", .timestamp = 100, .writes = {{"phone", 3}, {"tablet", 1}}};
	const SaveHeader idle{.deviceId = "tablet", .timestamp = 900, .writes = {{"phone", 3}, {"tablet", 0}}};
	// The same folder was played twice, once from a backup.
	const SaveHeader twin{.deviceId = "phone", .timestamp = 300, .writes = {{"phone", 9}}, .unsharedWrites = 6};
	const SaveHeader support{.deviceId = "support", .timestamp = 1, .writes = {{"phone", 3}}};
	// The phone had this account before, and has begun to count again with the present one.
	const SaveHeader formerAccount{.accountId = "old", .deviceId = "support", .timestamp = 1, .writes = {{"phone", 9}}};
	const SaveHeader present{.accountId = "new", .deviceId = "phone", .timestamp = 200, .writes = {{"phone", 5}}};
	const SaveHeader emptied{.writes = {{"phone", 4}}, .newGames = 1};
	const SaveHeader justBegun{.deviceId = "phone", .timestamp = 900, .awaitsCloudComparison = true};
	const SaveHeader begunAnew{.deviceId = "tablet", .timestamp = 100, .writes = {{"tablet", 9}}, .newGames = 1};
	const struct {
		const char* name;
		SaveSummary local, cloud;
		MeetingMoment moment;
		CloudMeeting expected;
	} cases[] = {
		{"nothing is new", {known, late}, {known, late}, ComesIn, {Agree}},
		{"only idle earnings are", {known, late}, {known, late}, InPassing, {Publish}},
		{"it goes on from the copy", {phone, late}, {shared, early}, InPassing, {Publish}},
		{"the copy goes on from it", {shared, early}, {tablet, late}, ComesIn, {TakeCopy}},
		{"the same during a fight", {shared, early}, {tablet, late}, InPassing, {Wait}},
		{"the copy idled further than what was played", {phone, early}, {idle, late}, InPassing,
			{Publish, IdleProgress}},
		{"it idled further itself", {idle, late}, {phone, early}, ComesIn, {TakeCopy, IdleProgress}},
		{"both idled", {shared, early}, {idle, early}, ComesIn, {TakeCopy}},
		{"both idled, in passing", {shared, early}, {idle, early}, InPassing, {Wait}},
		{"both idled, and it got further", {shared, late}, {idle, early}, InPassing, {Publish}},
		{"a conflict lost", {phone, early}, {tablet, late}, ComesIn, {TakeCopy, Play, true}},
		{"a conflict won", {phone, late}, {tablet, early}, ComesIn, {Publish, Play, true}},
		{"a conflict lost, before the player is there", {phone, early}, {tablet, late}, Opens, {TakeCopy, Play, true}},
		{"a conflict won, before the player is there", {phone, late}, {tablet, early}, Opens, {Wait}},
		{"a conflict won in passing", {phone, late}, {tablet, early}, InPassing, {Wait}},
		{"a conflict won on leaving", {phone, late}, {tablet, early}, Leaves, {Publish, Play, true}},
		{"a conflict lost on leaving", {phone, early}, {tablet, late}, Leaves, {Wait}},
		{"the copy is a twin's", {twin, late}, {phone, early}, InPassing, {Wait}},
		{"the player's game comes late to a new phone", {justBegun, early}, {begunAnew, late}, ComesIn,
			{TakeCopy, IdleProgress}},
		{"a deletion that seemed to fail", {phone, late}, {emptied, {}}, InPassing, {Publish}},
		{"the player asked for it", {phone, late}, {support, early}, ComesIn, {TakeCopy, Play}},
		{"the same from a former account", {present, early}, {formerAccount, late}, ComesIn, {TakeCopy, Play}},
	};
	for (const auto& each : cases) {
		SCOPED_TRACE(each.name);
		const CloudMeeting meeting = CloudSyncResolver::Decide(each.local, each.cloud, each.moment);
		EXPECT_EQ(meeting.step, each.expected.step);
		EXPECT_EQ(meeting.loss, each.expected.loss);
		EXPECT_EQ(meeting.isNews, each.expected.isNews);
	}
}
