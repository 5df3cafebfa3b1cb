#pragma once

#include "game/events/SoundEvents.h"
#include "game/rules/UIButtonIcon.h"
#include "game/rules/UIButtonStyle.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"

namespace velmora {
class LocalizedString;
}

namespace critters {

ENUM_OF(std::uint8_t, UIButtonMotion, None, Bounce);

// The standard button: a colour style, a label that can show a price, a sound and a bounce animation. In a template, a
// bare <UiButton/> adds sound and animation to any object that takes touches. Listen with `clicked().Bind(this, ...)`.
class UiButton : public Button, public IClickable {
public:
	UIButtonStyle buttonStyle{};
	Ref<Graphic> targetGraphic; // gets the colour of the style
	Ref<Image> icon;            // set by the view
	Ref<Label> text;
	UiSound onClickSound = UiSound::Click;
	UIButtonMotion motionStyle = UIButtonMotion::Bounce;
	std::vector<Ref<Object>> motionTargets; // what the animation scales; if empty, the button itself

	// Undefined keeps the colour.
	void SetButtonStyle(UIButtonStyle style);
	void SetButtonStyle(const Color& color) { targetGraphic->SetTint(color); }

	void SetText(const LocalizedString& localized);
	void SetText(std::string_view plain) { text->SetText(plain); }
	void SetTextColor(const Color& color) { text->SetTint(color); }
	// An amount of 0 is shown as "free", without an icon.
	void SetAmount(std::int64_t amount, UIButtonIcon amountIcon, const Color& amountTextColor);
	void SetFormatedAmount(std::string_view formatedAmount, UIButtonIcon amountIcon, const Color& amountTextColor);
	void SetTextWithAmount(
		const LocalizedString& localized, std::int64_t amount, UIButtonIcon amountIcon, const Color& amountTextColor);

	void DoMotion();

	Ref<IClickable> Instantiate(Object& parent, bool worldPosStays) override;
	void SetActive(bool state) override { object().SetActive(state); }
	bool interactable() const override { return Button::interactable(); }
	void SetInteractable(bool interactable) override { Button::SetInteractable(interactable); }
	void RemoveAllListeners() override { Button::RemoveAllListeners(); }
	void SetOnClickCallback(std::function<void()> callback) override { AddListener(std::move(callback)); }
	void Invoke() override { Button::Invoke(); }
	Rectangle* rectangle() const override { return object().transform().rectangle(); }

	void List(Members& m) override;
	void OnCreated() override { SetButtonStyle(buttonStyle); }
	void OnDisabled() override { pressMotion.CompleteAndKill(); }
	// A button that is not interactable still plays its animation and sound.
	void OnPointerDown(const Pointer&) override { DoMotion(); }
	void OnPointerClick(const Pointer& pointer) override;
	void OnSubmit() override;

private:
	void SetAmountLabel(const std::function<std::string()>& compose);

	Tween pressMotion;
};

} // namespace critters
