#pragma once

#include "game/equipment/EquipmentType.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/RecyclingCell.h"

namespace velmora {
class Group;
class Label;
} // namespace velmora

namespace critters {

class AsyncImage;
class EquipmentHandler;
class IAsyncSpriteProvider;
class ICharacterEquipmentInstance;
class LongPressEventTrigger;

// The card of a piece of equipment: its icon on the set's colour, in a frame of the rarity's colour, with level, stars
// and slot. When it shows an EquipmentHandler, it updates itself after an upgrade. Its template is "EquipmentCardView".
class EquipmentCard final : public Component, public IClickable, public RecyclingCell {
public:
	using Provider = std::shared_ptr<IAsyncSpriteProvider>;
	using Instance = std::shared_ptr<ICharacterEquipmentInstance>;
	using Handler = std::shared_ptr<EquipmentHandler>;
	// Which parts a template leaves out.
	NESTED_ENUM(Layout, Full, NoLevel = 1, NoSet = 4, NoLevelOrSet = 5);

	Ref<Group> canvasGroup;
	Ref<Object> tooltipPosition;
	Ref<Image> frame;

	void Setup(Handler handler);
	// Without an instance, the card is a preview that shows only icons and colours.
	void Setup(Provider equipmentIconProvider, Provider setIconProvider, const Color& backgroundColor,
		const Color& setColor, Instance equipmentInstance = nullptr, Handler handler = nullptr);
	const Instance& equipmentInstance() const { return equipmentInstance_; }
	const Handler& equipmentHandler() const { return equipmentHandler_; }
	const Provider& iconProvider() const { return iconProvider_; }
	const Provider& setIconProvider() const { return setIconProvider_; }

	void UpdateBadge(bool isNew) { badge->SetActive(isNew); }
	void HideNewBadge() { UpdateBadge(false); }
	// Selecting an item clears its "new" badge.
	void SetSelected(bool selected);
	void SetMultipleSelection(bool selected);
	void SetChecked(bool checked) { check->SetActive(checked); }
	void HideFrame() { frame->object().SetActive(false); }
	void DisableIconFade();

	// A tap plays a sound only when somebody listens.
	IEventBinder<Ref<EquipmentCard>>& onClick() { return clicked; }
	void ResetOnClick() { clicked.Dispose(); }

	Ref<IClickable> Instantiate(Object& parent, bool worldPosStays) override;
	void SetActive(bool state) override { object().SetActive(state); }
	// While this is off, taps go to the object that contains the card, such as the cell of a grid.
	bool interactable() const override;
	void SetInteractable(bool interactable) override;
	void RemoveAllListeners() override { ResetOnClick(); }
	void SetOnClickCallback(std::function<void()> callback) override;
	void Invoke() override;
	Rectangle* rectangle() const override { return object().transform().rectangle(); }

	std::string_view GetCellTypeIdentifier() const override { return "EquipmentCardView"; }
	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { equipmentHandlerBindings.Dispose(); }

private:
	struct TypeIcon {
		EquipmentType type{};
		Sprite sprite;

		void List(Members& m) { m("type", type)("sprite", sprite); }
	};

	bool Omits(Layout part) const { return (static_cast<int>(layout) & static_cast<int>(part)) != 0; }
	void ShowInstance(const ICharacterEquipmentInstance& item);

	Layout layout = Layout::Full;
	Ref<AsyncImage> icon;
	Ref<AsyncImage> setIcon;
	Ref<Image> background;
	Ref<Image> setBg;
	Ref<Image> equipmentTypeCorner;
	Ref<Image> equipmentTypeIcon;
	std::vector<TypeIcon> equipmentTypeIcons;
	std::vector<Ref<Object>> starsIcons;
	Ref<Label> levelText;
	Ref<Object> levelTextHolder;
	Ref<Object> rankHolder;
	Ref<Object> setHolder;
	Ref<Object> check;
	Ref<Object> badge;
	Ref<Object> selectionFrame;
	Ref<Object> multipleSelection;
	Ref<LongPressEventTrigger> pressEventTrigger;

	Instance equipmentInstance_;
	Handler equipmentHandler_;
	Provider iconProvider_;
	Provider setIconProvider_;
	Disposables equipmentHandlerBindings;
	BindableEvent<Ref<EquipmentCard>> clicked{true};
};

} // namespace critters
