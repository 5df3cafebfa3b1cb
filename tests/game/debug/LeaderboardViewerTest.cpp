#include "game/app/GameComponents.h"
#include "game/debug/leaderboards/LeaderboardFetcher.h"
#include "game/debug/leaderboards/LeaderboardRendererCell.h"
#include "kit/OnlineFixture.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/TextInput.h"

#include <gtest/gtest.h>

#include "services/LeaderboardService.h"

using LeaderboardViewerTest = OnlineFixture;

TEST_F(LeaderboardViewerTest, ShowsTheBoardOfTheWeekOfADate) {
	Catalogue::Open({"build/content"});
	RegisterEngineComponents();
	RegisterGameComponents();
	Object& viewer = Templates::Get("LeaderboardViewer")->Instantiate();
	LeaderboardFetcher& fetcher = *viewer.Find<LeaderboardFetcher>();
	services.Get<LeaderboardService>()->SetScore("tarnivo:production:progression:20250601", {"rival", 10203});

	fetcher.yearInput->SetText("2025");
	fetcher.monthInput->SetText("6");
	fetcher.dayInput->SetText("31");
	EXPECT_THROW(fetcher.OnLoadButtonClicked().result(), Exception);
	fetcher.dayInput->SetText("4");
	Await(fetcher.OnLoadButtonClicked());
	const auto cells = engine.world.FindAll<LeaderboardRendererCell>();
	ASSERT_EQ(cells.size(), 1u);
	EXPECT_EQ(cells[0]->nameLabel->text() + " " + cells[0]->scoreLabel->text(), "Unknown 1-2-3");
	viewer.Destroy();
}
