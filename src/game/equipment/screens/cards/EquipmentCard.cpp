/*
 * Fills an equipment card and passes on its taps. The short Setup reads icons, colour and item
 * from a handler and calls the long one, which renews the update binding, stores its arguments and
 * shows or hides the parts. When the handler reports an update, the short Setup runs again and
 * fills the whole card anew. A tap goes from the press trigger through Invoke to whoever has bound
 * to the click event.
 */
#include "game/equipment/screens/cards/EquipmentCard.h"

#include "game/critters/ICharacterInstance.h"
#include "game/critters/screens/information/RankStars.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/events/SoundEvents.h"
#include "game/rules/Colors.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/LongPressEventTrigger.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void EquipmentCard::List(Members& m) {
	m("layout", layout)("icon", icon)("setIcon", setIcon)("background", background)("setBg", setBg)("frame", frame);
	m("equipmentTypeCorner", equipmentTypeCorner)("equipmentTypeIcon", equipmentTypeIcon);
	m("equipmentTypeIcons", equipmentTypeIcons)("starsIcons", starsIcons)("levelText", levelText);
	m("levelTextHolder", levelTextHolder)("rankHolder", rankHolder)("setHolder", setHolder)("check", check);
	m("badge", badge)("selectionFrame", selectionFrame)("multipleSelection", multipleSelection);
	m("canvasGroup", canvasGroup)("tooltipPosition", tooltipPosition)("pressEventTrigger", pressEventTrigger);
}

void EquipmentCard::OnCreated() { pressEventTrigger->onTap().Bind(this, &EquipmentCard::Invoke); }

void EquipmentCard::Setup(Handler handler) {
	// An item without a set gets the default colour, both behind its icon and behind the set's.
	const Color color = handler->set() ? handler->set()->setColor : Colors::DefaultInnerFrameColor;
	Setup(handler->iconProvider(), handler->setIconProvider(), color, color, handler->equipmentInstance(), handler);
}

void EquipmentCard::Setup(Provider equipmentIconProvider, Provider setIconProvider, const Color& backgroundColor,
	const Color& setColor, Instance equipmentInstance, Handler handler) {
	// The old binding has to go first. A card that now shows another item would otherwise switch
	// back when the previous handler reports an update.
	equipmentHandlerBindings.Dispose();
	equipmentHandler_ = handler;
	if (handler)
		equipmentHandlerBindings.Add(handler->onUpdateBinder().Bind(this, [this] { Setup(equipmentHandler_); }));

	equipmentInstance_ = std::move(equipmentInstance);
	iconProvider_ = std::move(equipmentIconProvider);
	setIconProvider_ = std::move(setIconProvider);
	icon->SetProvider(iconProvider_);
	setIcon->SetProvider(setIconProvider_);
	background->SetTint(backgroundColor);
	setBg->SetTint(setColor);

	const bool isItem = equipmentInstance_ != nullptr;
	// Undoes an earlier HideFrame, so a caller that wants no frame has to hide it after Setup.
	frame->object().SetActive(true);
	rankHolder->SetActive(isItem);
	equipmentTypeCorner->object().SetActive(isItem);
	// Layout values are bit flags. NoLevelOrSet is 5, and 5 & 1 and 5 & 4 are both nonzero, so
	// level and set are hidden; NoSet is 4, and 4 & 1 is 0, so the level stays.
	levelTextHolder->SetActive(isItem && !Omits(Layout::NoLevel));
	setHolder->SetActive(!Omits(Layout::NoSet));
	UpdateBadge(isItem && equipmentInstance_->isNew());
	if (isItem) ShowInstance(*equipmentInstance_);
}

void EquipmentCard::ShowInstance(const ICharacterEquipmentInstance& item) {
	// Levels count from 0 but are shown from 1, so level 0 reads "1".
	levelText->SetText(std::to_string(item.level() + 1));
	ShowEarnedStars(starsIcons, item.rank());
	frame->SetTint(ToColor(item.rarity()));
	equipmentTypeCorner->SetTint(ToColor(item.rarity()));
	const auto entry = std::ranges::find(equipmentTypeIcons, item.equipmentType(), &TypeIcon::type);
	if (entry != equipmentTypeIcons.end()) equipmentTypeIcon->SetSprite(entry->sprite);
}

void EquipmentCard::SetSelected(bool selected) {
	selectionFrame->SetActive(selected);
	// Hides only the badge object. The item's own new flag is untouched, so another Setup can show
	// the badge again.
	if (selected) HideNewBadge();
}

void EquipmentCard::SetMultipleSelection(bool selected) {
	multipleSelection->SetActive(selected);
	// Unlike in SetSelected, the badge goes when the mark is removed, too.
	HideNewBadge();
	// The two marks exclude each other here: the one for multiple selection replaces the single
	// frame.
	if (selected) selectionFrame->SetActive(false);
}

void EquipmentCard::DisableIconFade() {
	icon->DisableFade();
	setIcon->DisableFade();
}

Ref<IClickable> EquipmentCard::Instantiate(Object& parent, bool worldPosStays) {
	return CopyClickable(object(), parent, worldPosStays).Find<EquipmentCard>();
}

bool EquipmentCard::interactable() const { return pressEventTrigger->enabled(); }

void EquipmentCard::SetInteractable(bool interactable) { pressEventTrigger->SetEnabled(interactable); }

void EquipmentCard::SetOnClickCallback(std::function<void()> callback) {
	clicked.Bind([callback = std::move(callback)](const Ref<EquipmentCard>&) { callback(); });
}

void EquipmentCard::Invoke() {
	if (clicked.handlerCount() == 0) return;
	PlayUISoundEvent::Trigger(UiSound::Click);
	clicked.Set(this);
}

} // namespace critters
