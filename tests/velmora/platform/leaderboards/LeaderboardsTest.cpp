#include "kit/FullDisk.h"
#include "kit/OnlineFixture.h"
#include "services/LeaderboardService.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/leaderboards/ILeaderboardsService.h"
#include "velmora/platform/leaderboards/LeaderboardException.h"

using namespace velmora::Leaderboards;

namespace {

using Entities = ILeaderboard::Entities;

struct Guild {
	static constexpr const char* TypeName = "Guild";
	std::string name;
	void List(Members& m) { m("name", name); }
};

class LeaderboardsTest : public OnlineFixture {
protected:
	LeaderboardsTest() {
		services.Get<LeaderboardService>()->populate = [](const std::string&) {
			return LeaderboardService::Scores{{"a", 30, 0, ToJsonValue(Guild{"Owls"})}, {"b", 20}, {"c", 10}};
		};
	}

	std::shared_ptr<ILeaderboard> Open(const std::string& id = "stage") {
		return SignIn(Builder().WithLeaderboards())->leaderboards->Fetch(id).result();
	}
	static int StatusOf(const ResultState& result) {
		return result.IsSuccessful() ? 200 : LeaderboardException::StatusCodeOf(result.exception()).value_or(-99);
	}
	static std::string CachePath() {
		return Files::Join(Folders::Current().persistent, "Production-Data/platform_leaderboard_cache.json");
	}

	Entities cached;
};

} // namespace

TEST_F(LeaderboardsTest, RequestsWaitForTheAuthentication) {
	const auto board = Build(Builder().WithLeaderboards())->leaderboards->Fetch("game:dex:Global").result();
	EXPECT_EQ(Await(board->FetchTopEntities(2)).value(), (Entities{{"a", 30, 1}, {"b", 20, 2}}));
	ASSERT_EQ(services.requests("/l/").size(), 1u);
	EXPECT_EQ(services.requests("/l/")[0].path, "/l/game:dex:Global/top/1");
}

TEST_F(LeaderboardsTest, WithoutAHostARequestFailsAtOnce) {
	const Replaced<PlatformSettings> offline(std::make_shared<PlatformSettings>(JsonValue::Object()));
	const auto board = Build(Builder().WithLeaderboards())->leaderboards->Fetch("stage").result();
	EXPECT_EQ(StatusOf(Await(board->FetchEntity("a"))), 0);
}

TEST_F(LeaderboardsTest, AScoreIsRankedAndCached) {
	const auto board = Open();
	EXPECT_EQ(StatusOf(Await(board->FetchEntity(accountId()))), 404);
	const Leaderboards::Entity own{accountId(), 25, 2};
	EXPECT_EQ(Await(board->UpsertScore(accountId(), 25, NoExpiry)).value(), own);
	EXPECT_EQ(services.requests("/l/").back().query, "");
	Leaderboards::Entity entity;
	EXPECT_TRUE(board->TryGetCachedEntity(accountId(), entity));
	EXPECT_EQ(entity, own);
	EXPECT_EQ(Await(board->FetchEntitiesAroundEntity("c", 2)).value(), (Entities{{"b", 20, 3}, {"c", 10, 4}}));

	Await(board->UpsertScore(accountId(), 0, 0));
	EXPECT_EQ(services.requests("/l/").back().query, "scoreTTL=0");
	EXPECT_EQ(StatusOf(Await(board->FetchEntity(accountId()))), 404);
	EXPECT_EQ(StatusOf(Await(board->UpsertScore("a", 1, NoExpiry))), 403);
}

TEST_F(LeaderboardsTest, ARepeatedScoreReplacesNoLaterOne) {
	const auto board = Open();
	for (const Fault& fault : {Fault{.kind = FaultKind::Error, .status = 503}, Fault{.kind = FaultKind::Cut}}) {
		SCOPED_TRACE(NameOf(fault.kind));
		Fault once = fault;
		once.count = 1;
		services.Inject(once);
		const std::size_t before = services.requests("/l/").size();
		auto earlier = board->UpsertScore(accountId(), 500, NoExpiry);
		WaitFor([&] { return services.requests("/l/").size() > before; });
		EXPECT_EQ(Await(board->UpsertScore(accountId(), 900, NoExpiry)).value().score, 900);
		EXPECT_EQ(Await(std::move(earlier)).value().score, 500);
		EXPECT_EQ(Await(board->FetchEntity(accountId())).value().score, 900);
	}
}

TEST_F(LeaderboardsTest, ALateScoreReplacesNoNewerOne) {
	const auto board = Open();
	Await(board->UpsertScore(accountId(), 5, NoExpiry));
	services.Inject({.kind = FaultKind::Slow, .path = "/l/", .method = "GET", .count = 1, .delay = 0.3});
	auto late = board->FetchEntity(accountId());
	WaitFor([this] { return services.requests("/l/").size() == 2; });
	EXPECT_TRUE(Await(board->UpsertScore(accountId(), 25, NoExpiry)).IsSuccessful());
	EXPECT_EQ(Await(std::move(late)).value().score, 25);
	Leaderboards::Entity entity;
	EXPECT_TRUE(board->TryGetCachedEntity(accountId(), entity));
	EXPECT_EQ(entity.score, 25);
}

TEST_F(LeaderboardsTest, CachedReadsOutliveARestartAndSendNothing) {
	auto board = Open();
	Await(board->FetchTopEntities(50));
	Await(board->FetchEntities({"a", "b"}));
	Await(board->FetchEntitiesAroundEntity("b", 3));
	EXPECT_TRUE(JsonValue::Parse(Files::ReadAllText(CachePath())).Find("434730525"));

	board = Open();
	std::vector<std::string> ids{"b", "a"};
	EXPECT_TRUE(board->TryGetCachedEntities(ids, cached));
	EXPECT_EQ(ids.front(), "a");
	EXPECT_TRUE(board->TryGetCachedEntitiesAroundEntity("b", cached, 3));
	EXPECT_TRUE(board->TryGetCachedTopEntities(cached, 50));
	EXPECT_EQ(cached.size(), 3u);
	EXPECT_FALSE(board->TryGetCachedTopEntities(cached, 20));
	EXPECT_TRUE(cached.empty());
	EXPECT_EQ(services.requests("/l/").size(), 3u);
}

TEST_F(LeaderboardsTest, EntriesExpireAtTheStartAfterTwelveHours) {
	Await(Open()->FetchTopEntities(50));
	for (const auto& [hours, survives] : {std::pair(11.9, true), {12.1, false}}) {
		JsonValue file = JsonValue::Parse(Files::ReadAllText(CachePath()));
		file["434730525"]["WriteTime"] = DateTime::UtcNow().AddHours(-hours).ToText();
		Files::WriteAllText(CachePath(), file.Write());
		EXPECT_EQ(Open()->TryGetCachedTopEntities(cached, 50), survives);
	}
	EXPECT_EQ(Files::ReadAllText(CachePath()), "{}");
}

TEST_F(LeaderboardsTest, ABrokenCacheFileHidesNoResponse) {
	Open();
	Files::WriteAllText(CachePath(), R"({"12":{"WriteT)");
	EXPECT_FALSE(Open()->TryGetCachedTopEntities(cached, 50));
	EXPECT_EQ(Files::ReadAllText(CachePath()), "{}");

	const auto board = Open();
	const auto onAFullDisk = [this](auto request) {
		const FullDisk disk;
		return StatusOf(Await(request()));
	};
	EXPECT_EQ(onAFullDisk([&] { return board->FetchTopEntities(50); }), 200);
	EXPECT_EQ(onAFullDisk([&] { return board->UpsertScore(accountId(), 9, NoExpiry); }), 200);
	EXPECT_EQ(log.Count(LogKind::Warning, "The leaderboard cache cannot be written"), 1);
	EXPECT_TRUE(board->TryGetCachedTopEntities(cached, 50));
}

TEST_F(LeaderboardsTest, ATypedBoardHasMetadataAndACacheOfItsOwn) {
	const auto untyped = Open();
	const auto typed = platform->leaderboards->Fetch<Guild>("stage").result();
	const auto top = Await(typed->FetchTopEntities(2)).value();
	EXPECT_EQ(top.at(0).metadata.name, "Owls");
	EXPECT_EQ(top.at(1).metadata.name, "");
	EXPECT_FALSE(untyped->TryGetCachedTopEntities(cached, 2));
}

TEST_F(LeaderboardsTest, UnfitMetadataAreNotFoundAndNotCached) {
	services.Get<LeaderboardService>()->populate = [](const std::string&) {
		return LeaderboardService::Scores{{"a", 30, 0, ToJsonValue(Guild{"Owls"})}, {"b", 20, 0, "no guild"}};
	};
	Open();
	const auto board = platform->leaderboards->Fetch<Guild>("stage").result();
	EXPECT_EQ(StatusOf(Await(board->FetchTopEntities(2))), 404);
	ITypedLeaderboard<Guild>::Entities top;
	EXPECT_FALSE(board->TryGetCachedTopEntities(top, 2));

	// What an older version of the game has cached may be unfit too.
	EXPECT_TRUE(Await(board->UpsertScore(accountId(), 5, NoExpiry)).IsSuccessful());
	JsonValue file = JsonValue::Parse(Files::ReadAllText(CachePath()));
	file.Members().at(0).value["Entities"].Items().at(0)["metadata"] = "no guild";
	Files::WriteAllText(CachePath(), file.Write());
	Open();
	const auto reopened = platform->leaderboards->Fetch<Guild>("stage").result();
	TypedEntity<Guild> own;
	EXPECT_FALSE(reopened->TryGetCachedEntity(accountId(), own));
	EXPECT_EQ(Await(reopened->UpsertScore(accountId(), 6, NoExpiry)).value().score, 6);
}

TEST_F(LeaderboardsTest, WhatCannotBeAskedIsNotSent) {
	const auto board = Open();
	for (const int pageSize : {0, 101}) {
		EXPECT_FALSE(board->FetchTopEntities(pageSize).result().IsSuccessful());
		EXPECT_FALSE(board->FetchEntitiesAroundEntity("a", pageSize).result().IsSuccessful());
	}
	EXPECT_EQ(StatusOf(board->UpsertScore("..", 1, NoExpiry).result()), 400);
	EXPECT_TRUE(services.requests("/l/").empty());
}

TEST_F(LeaderboardsTest, EveryFaultIsAFailedResultAndCachesNothing) {
	const auto board = Open();
	const std::pair<Fault, int> cases[] = {{{.kind = FaultKind::Error}, 500},
		{{.kind = FaultKind::Error, .status = 401}, 401}, {{.kind = FaultKind::Error, .status = 204}, 204},
		{{.kind = FaultKind::Garbage}, 502}, {{.kind = FaultKind::Error, .status = 200, .body = "Sign in"}, 502},
		{{.kind = FaultKind::Error, .status = 200}, 502},
		{{.kind = FaultKind::Error, .status = 404, .body = "<html>No route</html>"}, 502},
		{{.kind = FaultKind::Cut}, 0}, {{.kind = FaultKind::Down}, 0}};
	for (const auto& [fault, status] : cases) {
		SCOPED_TRACE(NameOf(fault.kind));
		services.Inject(fault);
		EXPECT_EQ(StatusOf(Await(board->FetchTopEntities(5))), status);
		EXPECT_EQ(StatusOf(Await(board->UpsertScore(accountId(), 1, NoExpiry))), status);
		services.ClearFaults();
	}
	EXPECT_EQ(Files::ReadAllText(CachePath()), "{}");
}
