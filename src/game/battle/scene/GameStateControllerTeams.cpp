// The part of the battle scene that turns critters into fighters: at a restart, for each wave, after changes of the
// party, and when fighters are revived.

#include "game/battle/bosses/BossWalk.h"
#include "game/battle/feedback/HealthBar.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/scene/IGameplayElementsProvider.h"
#include "game/battle/scenery/Scenario.h"
#include "game/battle/scenery/ScenarioScrollView.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/logging/AppLogger.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr int BossSpot = 3;
// The x at which an enemy team stops and the battle starts.
constexpr float EnemyMark = 1.5f;
constexpr double PartyChangeSeconds = 1;
constexpr float DismissInterval = 0.2f;

void HealFully(NewCharacterHandler& critter) {
	critter.currentHp().Set(static_cast<float>(critter.GetCharacterOriginalStat(CharacterStat::HP)));
}

// Temporary stats are reset first, since that changes the health.
void Restore(NewCharacterHandler& critter) {
	critter.ResetTemporaryStats();
	HealFully(critter);
}

} // namespace

// Puts a critter into the pack and returns its new fighter, or null if the pack is full or this
// critter already stands alive in the wanted spot. Callers that use the result have to rule out
// both cases first.
CharacterWalk* GameStateController::InstantiateCharacter(
	const Critter& critter, CharacterPack& pack, const Placement& placement) {
	// A negative forceSpot asks for any empty spot; GetEmptySpot is negative too when there is
	// none.
	const int spot = placement.forceSpot < 0 ? pack.GetEmptySpot() : placement.forceSpot;
	if (spot < 0) return nullptr;
	if (const Ref<CharacterWalk>& present = pack.characters()[spot];
		IsAlive(present) && present->characterHandler() == critter) {
		AppLogger::BreadCrumb(Format("Character already in spot {0}", spot));
		return nullptr;
	}
	for (const std::shared_ptr<NewSkillHandler>& skill : critter->skills()) {
		if (skill) skill->ResetCooldown();
	}

	CharacterWalk& fighter = MakeFighter(placement.boss);
	pack.SetCharacterToSpot(fighter, spot, true);
	fighter.SetCritter(critter, {placement.ally, placement.boss, placement.capturable});
	// A null bar would make the provider take one from its pool, so a boss without bossHealthBar
	// skips the call and gets no bar here.
	if (!placement.boss || bossHealthBar)
		stage.gameplayElementsProvider->ProvideHealthBar(
			fighter, placement.ally, placement.boss ? bossHealthBar.get() : nullptr);
	if (placement.announced) characterInstantiated.Set(&fighter);
	fighter.DoBasicSetup();
	return &fighter;
}

// Only dungeon bosses become a BossWalk, which can call ReviveEnemies through its signal. Bosses
// elsewhere use the same template as ordinary critters.
CharacterWalk& GameStateController::MakeFighter(bool boss) {
	if (!boss || stage.gameStateOrigin != GameStateOrigin::Dungeon)
		return *characterTemplate.Instantiate().Find<CharacterWalk>();
	BossWalk& fighter = *bossTemplate->Instantiate().Find<BossWalk>();
	fighter.onReviveAllies.Bind(this, &GameStateController::ReviveEnemies);
	return fighter;
}

CharacterWalk* GameStateController::InstantiateAlly(const Critter& member, int slot) {
	return InstantiateCharacter(member, *allyPack, {.ally = true, .forceSpot = CharacterPack::PackOrder[slot]});
}

// Finds only living fighters of the ally pack, so a fallen member gives null just like one who was
// never placed.
CharacterWalk* GameStateController::FighterOf(const Critter& member) const {
	for (const Ref<CharacterWalk>& fighter : allyPack->characters()) {
		if (IsAlive(fighter) && fighter->characterHandler() == member) return fighter.get();
	}
	return nullptr;
}

// Keeps the party in two forms: placedParty by slot, with nulls, and allyCharacters without gaps.
// A party of A, null, B gives allyCharacters A, B.
void GameStateController::NoteParty() {
	allyCharacters.clear();
	for (int slot = 0; slot < CharacterPack::SpotCount; ++slot) {
		placedParty[slot] = stage.partyProvider->GetPartyMember(slot);
		if (placedParty[slot]) allyCharacters.push_back(placedParty[slot]);
	}
}

void GameStateController::RestoreParty() {
	for (const Critter& member : allyCharacters) Restore(*member);
}

void GameStateController::InstantiateParty() {
	NoteParty();
	RestoreParty();
	for (int slot = 0; slot < CharacterPack::SpotCount; ++slot) {
		if (placedParty[slot]) InstantiateAlly(placedParty[slot], slot);
	}
}

void GameStateController::InstantiateEnemyParty() {
	if (enemyPack_) {
		for (const Ref<CharacterWalk>& fighter : enemyPack_->NonNullCharacters()) fighter->FleeAndDie();
		enemyPack_->object().Destroy();
	}
	Object& team = characterPackTemplate.Instantiate(&scenarioScrollView->scenarioInstance()->object());
	// The team starts beyond the mark by the spawn distance: with a distance of 10 it stands at x
	// 11.5 and has 10 to go.
	team.transform().SetPosition({stage.enemyPackSpawnDistance + EnemyMark, 0});
	enemyPack_ = team.Find<CharacterPack>();

	enemyCharacters = nextBattle->enemies;
	std::erase(enemyCharacters, nullptr);
	// Bosses are placed first, so that no helper takes the boss's spot.
	std::vector<Critter> inOrder = enemyCharacters;
	std::ranges::stable_partition(inOrder, &NewCharacterHandler::isBoss);
	for (const Critter& critter : inOrder) {
		Restore(*critter);
		// Only the first boss gets the fixed spot. With two bosses, the second finds it taken and
		// passes -1, as helpers do, to get any empty one.
		const bool takesBossSpot = critter->isBoss && !enemyPack_->characters()[BossSpot];
		InstantiateCharacter(critter, *enemyPack_,
			{.boss = critter->isBoss, .capturable = critter->isCapturable, .forceSpot = takesBossSpot ? BossSpot : -1});
	}
}

// Collects quick changes: each call starts a wait, and the first to end takes the flag. With calls
// at 0 and 0.4 seconds, the party is refreshed at 1.0 with its members of that moment, and the
// wait ending at 1.4 does nothing.
void GameStateController::UpdatePlayerParty() {
	if (inCaptureMode_) return;
	readyToChangeParty = true;
	RefreshPartyLater().Forget();
}

Task<> GameStateController::RefreshPartyLater() {
	co_await Delay(PartyChangeSeconds, destroyTokenSource.token());
	// The object may be gone after the wait, so exists() is tested first. The flag is taken last
	// and stays set if capture mode blocks the refresh.
	if (exists() && !inCaptureMode_ && std::exchange(readyToChangeParty, false)) RefreshParty();
}

void GameStateController::RefreshParty() {
	// A copy, because NoteParty overwrites placedParty.
	const IPartyProvider::Party previous = placedParty;
	NoteParty();
	if (previous == placedParty) return;

	float delay = 0;
	for (const Critter& former : previous) {
		CharacterWalk* fighter = FighterOf(former);
		// Members who only changed their slot stay in the pack and are moved below.
		if (!fighter || std::ranges::find(placedParty, former) != placedParty.end()) continue;
		allyPack->Remove(*fighter);
		fighter->Dismiss(delay);
		// Fighters leave one after another, with delays of 0, 0.2 and 0.4 seconds for the first
		// three.
		delay += DismissInterval;
	}

	// All fighters are looked up first, because moving one may take another's spot.
	std::array<CharacterWalk*, CharacterPack::SpotCount> fighters{};
	std::ranges::transform(placedParty, fighters.begin(), [this](const Critter& member) { return FighterOf(member); });
	for (int slot = 0; slot < CharacterPack::SpotCount; ++slot) {
		// If A and B swap slots, both were found above and are only moved. An unchanged slot is
		// skipped, even if its member has fallen.
		if (placedParty[slot] && placedParty[slot] != previous[slot])
			PlacePartyMember(placedParty[slot], slot, fighters[slot]);
	}
	UpdateBattleData();
}

// Moves a living fighter, or makes a new one if fighter is null. Null must mean that FighterOf
// found nobody, as InstantiateAlly could otherwise return null.
void GameStateController::PlacePartyMember(const Critter& member, int slot, CharacterWalk* fighter) {
	if (fighter) return allyPack->SetCharacterToSpot(*fighter, CharacterPack::PackOrder[slot], false);
	member->ResetTemporaryStats();
	// Unlike Restore, this keeps the wounds of a newcomer who still has health.
	if (member->currentHp().value() <= 0) HealFully(*member);
	CharacterWalk* newcomer = InstantiateAlly(member, slot);
	newcomer->object().transform().SetPosition(EntryOffset);
	JoinRunningGame(*newcomer);
}

void GameStateController::JoinRunningGame(CharacterWalk& fighter) {
	if (gameState() == GameState::Battle && enemyPack_) SetUpForBattle(fighter);
	fighter.SetGameState(gameState());
}

void GameStateController::UpdateBattleData() {
	if (gameState() != GameState::Battle) return;
	for (const Ref<CharacterWalk>& fighter : AllFighters()) fighter->UpdateBattleData();
}

void GameStateController::ReviveTeam() {
	const IPartyProvider::Party party = stage.partyProvider->GetParty();
	// Applies a delayed change of the party now; it would otherwise find its spots occupied.
	if (!inCaptureMode_) RefreshParty();
	for (int slot = 0; slot < CharacterPack::SpotCount; ++slot) {
		const Critter& member = party[slot];
		if (!member) continue;
		// In capture mode nobody is placed, but the health of each member is still filled below.
		if (!FighterOf(member) && !inCaptureMode_) {
			Restore(*member);
			CharacterWalk* revived = InstantiateAlly(member, slot);
			if (gameState() == GameState::Battle) JoinRunningGame(*revived);
		}
		HealFully(*member);
	}
	UpdateBattleData();
	for (const Ref<CharacterWalk>& fighter : allyPack->NonNullCharacters()) fighter->PlayHealEffect();
}

void GameStateController::ReviveEnemies() {
	if (gameState() != GameState::Battle || !enemyPack_) return;
	for (const Critter& critter : enemyCharacters) {
		// Bosses are not revived here. The empty spot is checked for each critter, since a revival
		// takes one and InstantiateCharacter can return null when the pack is full.
		if (critter->isBoss || critter->currentHp().value() > 0 || enemyPack_->GetEmptySpot() < 0) continue;
		Restore(*critter);
		CharacterWalk* revived = InstantiateCharacter(critter, *enemyPack_, {.announced = false});
		JoinRunningGame(*revived);
		revived->PlayHealEffect();
	}
	UpdateBattleData();
}

} // namespace critters
