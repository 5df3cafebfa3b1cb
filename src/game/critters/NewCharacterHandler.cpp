/*
 * Wraps a saved critter and its species data in a live object with stats, sprite, skills and
 * equipment that others can bind to. The constructor loads the parts first and derives the stats
 * from them afterwards. When the saved record changes, TriggerCharacterInstanceChanged brings
 * sprite, equipment, stats and the bindable values up to date, in that order; skills are replaced
 * only by ReloadSkills. A skill or item that can't be loaded is logged and leaves its slot empty,
 * so one bad entry doesn't lose the whole critter. Dispose ends everything and must be called
 * once.
 */
#include "game/critters/NewCharacterHandler.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/CritterServices.h"
#include "game/critters/NewStatsHelper.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/logging/AppLogger.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/CharacterAge.h"
#include "game/skills/CritterSkillSlotSystemRepository.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/TaskGroups.h"

#include <algorithm>
#include <array>

namespace critters {

namespace {

// An empty id stands for an empty slot, so that filled and empty slots can be compared alike.
std::string UniqueIdOf(const std::shared_ptr<ICharacterEquipmentInstance>& item) {
	return item ? item->uniqueId() : std::string();
}

} // namespace

// If no species data is given, it is looked up by the id in the record, which throws for an
// unknown species. The lookup reads instance_ because the parameter has already been moved from.
NewCharacterHandler::NewCharacterHandler(std::shared_ptr<ICharacterInstance> instance, const CritterServices& services,
	std::shared_ptr<const CharacterInformation> information)
	: CharacterBattleStats(services.skillStats),
	  services(services),
	  instance_(std::move(instance)),
	  information_(information ? std::move(information)
							   : services.characterRepository.characters.At(instance_->informationId())),
	  hints(*this, services.economy, services.roster, services.wallet) {
	LoadCharacterSprite();
	LoadSkills();
	// Gives each slot an entry, so that empty ones are present with null.
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
		if (slot != EquipmentType::Undefined) equipment_.Set(slot, nullptr);
	}
	for (const auto& [slot, item] : instance_->characterEquipment()) LoadEquipment(item, slot);
	ResetTemporaryStats();
	// GenerateStats receives the whole handler, so skills and equipment have to be loaded by now.
	RecalculateStats();
	UpdateCharacterData();
	// The critter starts with full health, which is known only once the stats are calculated.
	currentHp_.Set(GetCharacterBattleStat(CharacterStat::HP));
}

NewCharacterHandler::~NewCharacterHandler() = default;

const std::string& NewCharacterHandler::id() const { return information_->id; }
std::uint8_t NewCharacterHandler::maxLevel() const { return services.economy.MaxLevelPerRank(rank()); }
Rarity NewCharacterHandler::rarity() const { return information_->rarity; }
CharacterRole NewCharacterHandler::role() const { return information_->role; }
Traits NewCharacterHandler::traits() const { return information_->traits; }
CharacterAge NewCharacterHandler::age() const { return AgeByRank(information_->rarity, rank()); }
const std::string& NewCharacterHandler::name() const { return customName.empty() ? information_->name : customName; }

void NewCharacterHandler::RecalculateStats() {
	const bool changed = services.statsHelper.GenerateStats(*this, stats_);
	powerScore_.Set(std::trunc(powerCalculator.WithStats(stats_).GetPower()));
	// Comes after the power score is set, so listeners already see the new score.
	if (changed) statsChanged.Trigger();
}

void NewCharacterHandler::UpdateCharacterData() {
	UpdateMaxHp();
	maxXp_.Set(services.economy.XpRequiredForLevel(rank(), level()));
	currentLevel_.Set(level());
	currentXp_.Set(xp());
	currentRank_.Set(rank());
	lockedState_.Set(instance_->isLocked());
}

void NewCharacterHandler::TriggerCharacterInstanceChanged() {
	LoadCharacterSprite();
	bool changed = false;
	const std::shared_ptr<ICharacterEquipmentInstance> changedItem = ReloadEquipment(changed);
	RecalculateStats();
	UpdateCharacterData();
	// Announced last, so that listeners find the new stats. The value is null if items were only
	// removed.
	if (changed) equipmentChanged.Set(changedItem);
}

void NewCharacterHandler::LoadCharacterSprite() {
	// Age follows from rarity and rank, so most changes of the record keep the sprite and need no
	// new load.
	if (spriteAge == age()) return;
	spriteAge = age();
	if (spriteHandle) spriteHandle->Dispose();
	const AssetKey& sprite = IsBaby(spriteAge) ? information_->babySprite : information_->adultSprite;
	spriteHandle = AssetHandle<Sprite>::Load(sprite.empty() ? AssetKey("questionmarkcritter") : sprite);
	spriteHandle->loaded().Bind(this, [this] {
		// If loading yields no asset, the previous sprite stays.
		if (const auto loaded = spriteHandle->asset()) characterSprite.Set(*loaded);
	});
}

AssetKey NewCharacterHandler::SpriteByAge(CharacterAge age) const {
	// Unlike LoadCharacterSprite, this has no placeholder: the key may be empty.
	if (!IsDefined(age)) return {};
	return IsBaby(age) ? information_->babySprite : information_->adultSprite;
}

Task<> NewCharacterHandler::UntilIsLoaded(CancellationToken token) {
	// Waiting ends when the caller cancels or when this critter is disposed.
	const CancellationSource either{disposeSource.token(), token};
	std::vector<AnyTask> loads{UntilSpriteIsLoaded(spriteHandle, either.token())};
	for (const std::shared_ptr<NewSkillHandler>& skill : skills_) {
		if (skill) loads.push_back(skill->WaitUntilIconIsLoaded(either.token()));
	}
	co_await WhenAll(std::move(loads));
}

float NewCharacterHandler::Size(bool isAlly, bool isCapturable) const {
	const Economy& economy = services.economy;
	float base = economy.SizeMultiplierEnemy();
	// Being a boss takes precedence over being an ally or capturable.
	if (isBoss) {
		base = economy.SizeMultiplierBoss();
	} else if (isAlly || isCapturable) {
		base = IsAdult(age()) ? economy.SizeMultiplierAdult() : economy.SizeMultiplierBaby();
	}
	const float species = information_->size > 0 ? information_->size : 1;
	// BonusSize is in percent: with a base of 1.5, a species size of 2 and a bonus of 20, the
	// result is 1.5 * 2 * 1.2 = 3.6.
	return base * species * (1 + GetCharacterBattleStat(CharacterStat::BonusSize) / 100);
}

void NewCharacterHandler::LoadSkills() {
	const auto slots = static_cast<std::size_t>(services.skillSlots.GetNumberOfSkillSlots());
	// Every slot gets an entry, so an index in skills_ is always the slot number. Saved skills
	// beyond the number of slots are ignored, and missing ones stay null.
	skills_.assign(slots, nullptr);
	const auto saved = instance_->characterSkills();
	for (std::size_t slot = 0; slot < std::min(slots, saved.size()); ++slot) {
		if (!saved[slot]) continue;
		try {
			skills_[slot] = Make<NewSkillHandler>(saved[slot], services.skillRepository);
		} catch (const std::exception&) {
			AppLogger::Exception(std::current_exception());
		}
	}
}

void NewCharacterHandler::ReloadSkills() {
	// The copy keeps the old handlers alive until the new skills and stats are in place; only then
	// are their listeners told.
	const Skills replaced = skills_;
	LoadSkills();
	RecalculateStats();
	for (const std::shared_ptr<NewSkillHandler>& skill : replaced) {
		if (!skill) continue;
		skill->TriggerSkillChanged(); // whoever shows it then shows the new one
		skill->Dispose();
	}
}

std::shared_ptr<IAsyncSpriteProvider> NewCharacterHandler::SkillIconProvider(std::size_t index) const {
	return index < skills_.size() && skills_[index] ? skills_[index]->iconProvider() : nullptr;
}

std::int32_t NewCharacterHandler::IndexOfSkill(const NewSkillHandler* skill) const {
	const auto found = std::ranges::find(skills_, skill, [](const auto& each) { return each.get(); });
	// Without the check of skill, null would match the first empty slot.
	return skill && found != skills_.end() ? static_cast<std::int32_t>(found - skills_.begin()) : -1;
}

void NewCharacterHandler::AggregatePurchasedSkills(Skills& list) const {
	std::ranges::copy_if(
		skills_, std::back_inserter(list), [](const auto& skill) { return skill && skill->isPurchased(); });
}

void NewCharacterHandler::AggregatePurchasedPassiveSkills(Skills& list) const {
	std::ranges::copy_if(skills_, std::back_inserter(list),
		[](const auto& skill) { return skill && skill->isPurchased() && skill->information().isPassive(); });
}

NewCharacterHandler::Skills NewCharacterHandler::AllUpgradeableSkills() const {
	Skills skills;
	AggregatePurchasedSkills(skills);
	// Dereferencing is fine because AggregatePurchasedSkills leaves out empty slots.
	std::erase_if(skills, [this](const auto& skill) { return !hints.CanUpgradeSkill(*skill); });
	return skills;
}

std::int32_t NewCharacterHandler::EnemyLevelToUnlockSkill(std::int32_t slot) {
	constexpr std::array<std::int32_t, 5> levels{9, 29, 39, 54, 64};
	// A negative slot turns into a huge index and fails the check below. Slot 2 gives 39, while
	// slots -1 and 5 give the maximum, a level out of reach.
	const auto index = static_cast<std::size_t>(slot);
	return index < levels.size() ? levels[index] : std::numeric_limits<std::int32_t>::max();
}

void NewCharacterHandler::LoadEquipment(const std::shared_ptr<ICharacterEquipmentInstance>& item, EquipmentType slot) {
	std::shared_ptr<EquipmentHandler>& handler = equipment_[slot];
	if (handler) handler->Dispose();
	handler = nullptr;
	// Recorded before the handler is made, so an item that fails to load isn't tried again on
	// every reload.
	loadedEquipment.Set(slot, UniqueIdOf(item));
	if (!item) return;
	try {
		const EquipmentInfoManager& info = services.equipmentInfoManager;
		handler = Make<EquipmentHandler>(item, info.GetEquipmentIconAddress(slot, item->set()).value_or(AtlasSprite()),
			info.GetSetIconAddress(item->set()), info.GetSetByEffect(item->set()));
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
}

std::shared_ptr<ICharacterEquipmentInstance> NewCharacterHandler::ReloadEquipment(bool& changed) {
	std::shared_ptr<ICharacterEquipmentInstance> changedItem;
	for (const auto& [slot, item] : instance_->characterEquipment()) {
		// Only the id is compared, so an item that merely gained a level is not reloaded.
		if (loadedEquipment[slot] == UniqueIdOf(item)) continue;
		changed = true;
		LoadEquipment(item, slot);
		// If several slots changed, the last one that holds an item is reported.
		if (item) changedItem = item;
	}
	return changedItem;
}

TimeSpan NewCharacterHandler::BreedingTimer() const {
	// Males have no cooldown, and neither has a critter that never bred.
	if (gender() == Gender::Male || instance_->lastBreed() <= 0) return {};
	const TimeSpan cooldown = TimeSpan::FromSeconds(services.economy.BreedingCooldown());
	// With a cooldown of 3600 seconds and breeding 1000 seconds ago, this is -1000 + 3600 = 2600
	// seconds. After 4000 seconds it would be -400, which is raised to zero below.
	const TimeSpan left = TimeSpan(instance_->lastBreed() - AppDateTime::UtcNow().ticks()) + cooldown;
	return std::max(left, TimeSpan::Zero);
}

std::shared_ptr<CharacterInstance> NewCharacterHandler::CloneInstance() const {
	return std::make_shared<CharacterInstance>(*instance_);
}

void NewCharacterHandler::Dispose() {
	// A second call only logs a warning, so nothing is disposed twice.
	if (disposed) return AppLogger::Warn("Character already disposed");
	disposed = true;
	for (const auto& [slot, handler] : equipment_) {
		if (handler) handler->Dispose();
	}
	// Cancels pending UntilIsLoaded calls before the sprite and skills they wait for are disposed.
	disposeSource.Cancel();
	spriteHandle->Dispose();
	for (IDisposable* event : std::initializer_list<IDisposable*>{&characterSprite, &maxHp_, &currentHp_, &powerScore_,
			 &currentXp_, &maxXp_, &currentLevel_, &currentRank_, &lockedState_, &statsChanged, &equipmentChanged}) {
		event->Dispose();
	}
	// The hints may still listen to the roster and the wallet, which don't belong to this critter;
	// their callbacks must not reach it after its end.
	hints.Dispose();
	for (const std::shared_ptr<NewSkillHandler>& skill : skills_) {
		if (skill) skill->Dispose();
	}
}

} // namespace critters
