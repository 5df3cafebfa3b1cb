/*
 * Checks the live critter that is wrapped around a saved one: health, equipment, skills, pictures,
 * rest after breeding, cooldowns and upgrade hints. Many tests keep the saved critter, change it
 * directly and then trigger a refresh or read again, which works because the handler shares that
 * object. Callbacks count or collect what binders and events tell them. Upgrade hints are either
 * evaluated on demand or kept up to date between StartCheckingNotifications and
 * StopCheckingNotifications.
 */
#include "game/equipment/EquipmentHandler.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/CharacterAge.h"
#include "kit/CritterWorld.h"
#include "kit/GameLog.h"
#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"

#include <gtest/gtest.h>

class NewCharacterHandlerTest : public testing::Test {
protected:
	CritterWorld world;
};

TEST_F(NewCharacterHandlerTest, StartsInFullHealth) {
	const auto critter = world.Live("rat", 3);
	EXPECT_EQ(critter->currentHp().value(), 600);
	EXPECT_EQ(critter->maxHp().value(), 600);
	EXPECT_EQ(critter->currentLevel().value(), 3);
	EXPECT_EQ(critter->maxXp().value(), 40);
	// Ten levels to a rank, counted from 0, so rank 0 ends at 9. Rank 7 would end at 79 but is
	// held at 59.
	EXPECT_EQ(critter->maxLevel(), 9);
	EXPECT_EQ(world.Live("rat", 0, 7)->maxLevel(), 59);
	EXPECT_EQ(critter->age(), CharacterAge::Baby);
	EXPECT_FLOAT_EQ(critter->Size(true, false), 1.5f);
	EXPECT_FLOAT_EQ(critter->Size(false, false), 3);
}

TEST_F(NewCharacterHandlerTest, TellsOfEquipment) {
	const auto saved = world.Saved("rat");
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	// The raw pointers serve for comparison only; item keeps the hat alive to the end.
	std::vector<ICharacterEquipmentInstance*> told;
	critter->onEquipmentChanged().Bind([&told](const auto& item) { told.push_back(item.get()); });
	const auto item = std::make_shared<CharacterEquipmentInstance>();
	item->SetUniqueId("hat");

	// A refresh reports only slots that differ from before. The hat is therefore told once
	// although two refreshes follow it, and taking it off is told as null.
	critter->TriggerCharacterInstanceChanged();
	EXPECT_TRUE(told.empty());
	GameLog log;
	saved->items().Set(EquipmentType::HeadWear, item);
	critter->TriggerCharacterInstanceChanged();
	critter->TriggerCharacterInstanceChanged();
	EXPECT_EQ(log.lines.size(), 1u) << "it belongs to no set, which the data does not have";
	saved->items().Set(EquipmentType::HeadWear, nullptr);
	critter->TriggerCharacterInstanceChanged();
	EXPECT_EQ(told, (std::vector<ICharacterEquipmentInstance*>{item.get(), nullptr}));
}

TEST_F(NewCharacterHandlerTest, BrokenSkillsLeaveTheirSlotEmpty) {
	const auto saved = world.Saved("rat");
	saved->skills()[1]->SetSkillId("gone");
	// A seventh entry, past the six slots, which the handler leaves out.
	saved->skills().push_back(saved->skills()[0]);
	GameLog log;
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	EXPECT_EQ(critter->skills().size(), 6u);
	// The slot stays empty instead of closing up, so the skills after it keep their index.
	EXPECT_EQ(critter->skills()[1], nullptr);
	EXPECT_EQ(critter->IndexOfSkill(critter->skills()[2].get()), 2);
	EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(NewCharacterHandlerTest, EndsOnce) {
	const auto critter = world.Live("rat");
	int calls = 0;
	// Binding alone does not call back, or the count at the end would not be 0.
	critter->currentHp().Bind([&calls] { ++calls; });
	GameLog log;
	critter->Dispose();
	EXPECT_TRUE(log.lines.empty());
	critter->Dispose();
	EXPECT_EQ(log.lines, std::vector<std::string>{"warning: Character already disposed"});
	// The value can still be set after the end, but the listeners are gone.
	critter->currentHp().Set(1);
	EXPECT_EQ(calls, 0);
}

TEST_F(NewCharacterHandlerTest, WaitsForItsPicturesAndFailsWithThem) {
	// Declared first, so it outlives the engine and the critter.
	const RecordingLog log;
	Catalogue::Open({}); // there are no pictures
	Engine engine;
	world.critterServices();
	world.skills.skills.At("tackle")->icon = {};
	const auto critter = world.Live("rat");
	const Task<> wait = critter->UntilIsLoaded({});
	EXPECT_FALSE(wait.isEnded());
	critter->ReloadSkills(); // which nobody waits for
	// The loading moves on as the engine is stepped. Its failure stays in the task until result()
	// throws it, and the assertion stops the test before an unfinished task is asked.
	ASSERT_TRUE(StepUntil(engine, 0.01, [&] { return wait.isEnded(); }));
	EXPECT_THROW(wait.result(), FileNotFoundException);
}

TEST_F(NewCharacterHandlerTest, WhoeverShowsASkillLearnsThatItWasReplaced) {
	const auto critter = world.Live("rat");
	// Keeps the old handler alive, so its address cannot be used again for the new one and spoil
	// the comparison below.
	const auto former = critter->skills()[0];
	std::shared_ptr<NewSkillHandler> shown = former;
	// Looks up the slot at the moment of the call. The new handler must be in place before the old
	// one tells of the change, or shown would still be the former.
	former->skillChanged().Bind([&] { shown = critter->skills()[0]; });
	critter->ReloadSkills();
	EXPECT_NE(shown, former);
}

TEST_F(NewCharacterHandlerTest, MothersRest) {
	const DateTime now(2025, 3, 1, 12);
	// Time stands still at noon, so the rest can be compared exactly: of one hour, 20 minutes are
	// over and 40 are left.
	AppDateTime::SetSource([now] { return now; });
	const auto saved = world.Saved("rat");
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	saved->SetGender(Gender::Female);
	EXPECT_EQ(critter->BreedingTimer(), TimeSpan::Zero);
	saved->SetLastBreed((now - TimeSpan(0, 20, 0)).ticks());
	EXPECT_EQ(critter->BreedingTimer(), TimeSpan(0, 40, 0));
	saved->SetGender(Gender::Male);
	EXPECT_EQ(critter->BreedingTimer(), TimeSpan::Zero);
	// The source is shared by the whole program; left in place it would hold the clock still for
	// later tests.
	AppDateTime::SetSource(nullptr);
}

TEST_F(NewCharacterHandlerTest, SkillsCoolDown) {
	const auto saved = world.Saved("rat");
	// Locked, so the first call starts no cooldown, and at rank 4, which is higher than the
	// cooldown data go.
	saved->skills()[1] = std::make_shared<CharacterSkillInstance>(
		"tackle", 0, SkillInstanceState::Locked, 4, SkillPool::Base);
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	NewSkillHandler& skill = *critter->skills()[1];
	skill.SetOnCooldown(1, 1, 1);
	EXPECT_EQ(skill.cooldownTimer, 0);
	saved->skills()[1]->Activate();
	GameLog log;
	skill.SetOnCooldown(1, 0.5f, 2);
	EXPECT_EQ(skill.cooldownTimer, 3) << "of the last rank that the data know";
	EXPECT_EQ(log.lines.size(), 1u);
	saved->skills()[1]->SetSkillRank(0);
	skill.SetOnCooldown(1, 0.1f, 2);
	// With 0.5 the timer came to 3, above the last argument; with 0.1 the total is the last
	// argument itself.
	EXPECT_EQ(skill.totalCooldown, 2);
}

class CharacterUpgradeHintsTest : public NewCharacterHandlerTest {
protected:
	bool CanRankUp(const std::shared_ptr<NewCharacterHandler>& critter) {
		// These critters are not watching for changes, so the hint has to be worked out before it
		// is read.
		critter->upgradeHints().EvaluateNotifications();
		return critter->upgradeHints().canUpgradeRankBinder().value();
	}
};

TEST_F(CharacterUpgradeHintsTest, RankingUpNeedsOneOfferingMoreThanTheRank) {
	const auto critter = world.Live("rat", 29, 2);
	EXPECT_FALSE(CanRankUp(critter));
	// Level 29 is the last of rank 2, which takes 2 + 1 = 3 offerings, so two consumables are one
	// short.
	world.wallet.Set(ItemType::RankUpConsumable3, 2);
	EXPECT_FALSE(CanRankUp(critter));
	world.wallet.Set(ItemType::RankUpConsumable3, 3);
	EXPECT_TRUE(CanRankUp(critter));
	// Level 28 is one below the last of rank 2, and three consumables of rank 2 are no help to a
	// critter of rank 5.
	EXPECT_FALSE(CanRankUp(world.Live("rat", 28, 2)));
	EXPECT_FALSE(CanRankUp(world.Live("rat", 59, 5)));
	world.wallet.Set(ItemType::RankUpConsumable3, 2);

	// Two consumables and this critter make three. It counts although it is of another species and
	// at level 0, but no longer once it is locked.
	const auto other = world.Saved("axolotl", 0, 2);
	world.roster.others = {world.factory().CreateCharacterHandlerFromInstance(other)};
	EXPECT_TRUE(CanRankUp(critter));
	other->SetLocked(true);
	EXPECT_FALSE(CanRankUp(critter));
}

TEST_F(CharacterUpgradeHintsTest, MembersOfThePartyKeepWatching) {
	const auto saved = world.Saved("rat");
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	CharacterUpgradeHints& hints = critter->upgradeHints();
	hints.StartCheckingNotifications();
	EXPECT_FALSE(hints.canUnlockSkillBinder().value());
	// Level 4 brings a further skill within reach, and the trigger below brings the hint up to
	// date.
	saved->SetLevel(4);
	critter->TriggerCharacterInstanceChanged();
	EXPECT_TRUE(hints.canUnlockSkillBinder().value());

	EXPECT_FALSE(hints.canUpgradeSkillBinder().value());
	world.roster.others = {world.Live("axolotl"), world.Live("rat")};
	world.roster.rosterChanged.Trigger();
	EXPECT_TRUE(hints.canUpgradeSkillBinder().value());
	// Rank 4 is the highest, so no skill is left to upgrade.
	for (const auto& skill : saved->skills()) skill->SetSkillRank(4);
	world.roster.partyChanged.Trigger();
	EXPECT_FALSE(hints.canUpgradeSkillBinder().value());

	hints.StopCheckingNotifications();
	// The skills could be upgraded again, so a hint still being watched would turn true at the
	// next trigger.
	for (const auto& skill : saved->skills()) skill->SetSkillRank(0);
	world.roster.partyChanged.Trigger();
	EXPECT_FALSE(hints.canUpgradeSkillBinder().value());
}
