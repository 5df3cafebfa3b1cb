/*
 * Shows one reward and plays its motion as a single timed sequence. Each public entry fills in the
 * picture and text through ShowItem, then builds on PopOut, which places the object and sets what
 * happens at the end. Normal drops add a flight to the target, while a drop for a full chest stays
 * at its offset and shows a message. At completion the route's callback runs, and the object is
 * destroyed after it.
 */
#include "game/battle/drops/ItemDrop.h"

#include "game/battle/drops/RuneStone.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"

namespace critters {

namespace {

constexpr float XpSize = 0.7f;
constexpr double PopSeconds = 0.5;
// The times count from the start of the sequence. A normal drop pops until 0.5, flies from 0.7 to
// 1.3 and shrinks from 1 to 1.7, so it is already shrinking when it arrives.
constexpr double FlyAt = 0.7;
constexpr double FlySeconds = 0.6;
constexpr double ShrinkAt = 1;
constexpr double ShrinkSeconds = 0.7;
constexpr double GiveUpAt = 1.5;
constexpr double GiveUpSeconds = 0.5;

} // namespace

void ItemDrop::List(Members& m) {
	m("itemImage", itemImage)("runeHolder", runeHolder)("textHolder", textHolder)("dropText", dropText);
	m("runeStonePrefab", runeStonePrefab)("xpSprite", xpSprite);
}

void ItemDrop::DropXp(std::int32_t amount, const Route& route) { DropItem(xpSprite, amount, route, XpSize, false); }

void ItemDrop::DropItem(Sprite itemSprite, std::int32_t amount, const Route& route, float sizeFactor, bool showText) {
	ShowItem(std::move(itemSprite), showText);
	dropText->SetText(ToGroupedString(amount));
	DropMovement(route, sizeFactor);
}

void ItemDrop::DropItem(std::shared_ptr<const CharacterEquipmentInstance> equipment, const Route& route) {
	// The stone is created under runeHolder, which ShowItem then makes visible because it gets no
	// sprite.
	runeStonePrefab.Instantiate(runeHolder.get()).Find<RuneStone>()->LayoutWithRuneData(std::move(equipment));
	ShowItem({}, false);
	DropMovement(route, 1);
}

void ItemDrop::DropItemChestFull(Sprite itemSprite, const Route& route) {
	// The text stays hidden during the pop and appears when it ends.
	ShowItem(std::move(itemSprite), false);
	dropText->SetText("Chest is full!");
	PopOut(route, 1)
		.InsertCallback(PopSeconds,
			[text = textHolder] {
				// The text holder can be gone by the time the callback runs, so it is checked
				// first.
				if (text) text->SetActive(true);
			})
		.Insert(GiveUpAt, ScaleTo(object(), 0.0f, GiveUpSeconds));
}

void ItemDrop::ShowItem(Sprite itemSprite, bool showText) {
	// The sprite is tested here and on the next line before it is moved into the image; a
	// moved-from sprite could no longer tell which picture to show.
	runeHolder->SetActive(!itemSprite);
	itemImage->object().SetActive(static_cast<bool>(itemSprite));
	itemImage->SetSprite(std::move(itemSprite));
	textHolder->SetActive(showText);
}

// Builds the part common to all drops and returns the sequence, so that callers can append to it.
// Completion waits for the last motion inserted, including those that the caller adds.
Sequence ItemDrop::PopOut(const Route& route, float sizeFactor) {
	object().transform().SetWorldPosition(route.start);
	object().transform().SetScale(0);
	Sequence motion;
	motion.Insert(0, ScaleTo(object(), sizeFactor, PopSeconds));
	motion.Insert(0, MoveWorldTo(object(), route.offset, PopSeconds).SetEasing(Easing::InOutSine));
	// The callback is copied out of the route, which need not outlive this call. It runs even if
	// the object has already disappeared.
	motion.WhenCompleted([drop = Ref<Object>(&object()), onComplete = route.onComplete] {
		if (onComplete) onComplete();
		if (drop) drop->Destroy();
	});
	return motion;
}

void ItemDrop::DropMovement(const Route& route, float sizeFactor) {
	PopOut(route, sizeFactor)
		.Insert(FlyAt, MoveWorldTo(object(), route.target, FlySeconds).SetEasing(Easing::InCirc))
		.Insert(ShrinkAt, ScaleTo(object(), 0.0f, ShrinkSeconds).SetEasing(Easing::InBounce));
}

} // namespace critters
