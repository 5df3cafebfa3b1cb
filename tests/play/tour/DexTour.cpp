/*
 * Shows the dex with its critter pages, badges and points. Each step changes the dex through
 * DexService where it needs to, then opens a popup or taps on within one. The page stops share
 * OpenANewPage and the badge stops share OpenTheBadges, and they differ in the pose that follows.
 */
#include "game/dex/DexService.h"
#include "game/ui/popups/PopupFactory.h"
#include "play/tour/Tour.h"

namespace {

void OpenANewPage(TestPlayer& player) {
	// The fox is added before its page opens, so the page has a critter to show.
	player.Get<DexService>().AddCritter("fox", CharacterAge::Baby);
	player.Get<PopupFactory>().CreateDexPopup(false, false, "fox", true, false, false);
}

void AdmireTheCatch(TestPlayer& player) { player.Wait(2.5); }

void ExplainASkill(TestPlayer& player) {
	player.Tap("BattleTab");
	player.Tap("ActiveSkills/CharacterSkillButtonView[1]");
}

void OpenAnUnknownPage(TestPlayer& player) {
	player.Tap("Filter");
	player.Wheel("CritterGrid", -60);
	// Taps a position and not a name, so it depends on the layout and on how far the wheel has
	// moved the grid. Changing either can make it land on another critter.
	player.TapAt({540, 900});
}

void OpenTheBadges(TestPlayer& player) {
	player.Get<PopupFactory>().CreateDexPopup(true, false, "", false, false, false);
}

void EarnBadges(TestPlayer& player) {
	// The score changes while the badges are already on show. Going to the other tab and back
	// brings them up again with the new score in place.
	player.Get<DexService>().SetBadgeScore("area_1", 2);
	player.Tap("CrittersTab");
	player.Wait(0.5);
	player.Tap("BadgesTab");
}

void OpenABadge(TestPlayer& player) {
	player.Get<DexService>().SetBadgeScore("area_0", 2);
	player.Tap("DexBadgeCardView[0]");
}

void ExplainThePoints(TestPlayer& player) { player.Get<PopupFactory>().CreateDexScoreSystem(); }

const TourStops dex{
	{.name = "Dex", .shows = "DexSquareView", .tap = "DexButtonView", .isMain = true},
	{.name = "DexPage", .shows = "DexCritterPageView", .open = OpenANewPage, .pose = AdmireTheCatch},
	{.name = "DexSkills",
		.shows = "DexCritterPageView",
		.open = OpenANewPage,
		.pose = ExplainASkill,
		.isRepeatable = false},
	{.name = "DexUnknownPage",
		.shows = "DexSquareView",
		.tap = "DexButtonView",
		.pose = OpenAnUnknownPage,
		.isRepeatable = false},
	{.name = "DexBadges", .shows = "DexBadgeCardView", .open = OpenTheBadges, .pose = EarnBadges},
	{.name = "DexBadge", .shows = "DexBadgeCardView", .open = OpenTheBadges, .pose = OpenABadge, .isRepeatable = false},
	{.name = "DexPoints", .shows = "DexScoreSystemPopupView", .open = ExplainThePoints},
};

} // namespace
