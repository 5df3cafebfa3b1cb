#pragma once

#include "game/ui/lists/VirtualGridCellContainer.h"
#include "game/ui/widgets/IClickable.h"

namespace critters {

// Lets a tutorial treat a grid cell as a button. The component sits on the container, so it follows the container when
// that is recycled for another index.
class CellClickable : public Component, public IClickable {
public:
	Ref<IClickable> Instantiate(Object& parent, bool worldPosStays) override;
	void SetActive(bool state) override { object().SetActive(state); }
	bool interactable() const override { return cell().interactable; }
	void SetInteractable(bool interactable) override { cell().interactable = interactable; }
	void RemoveAllListeners() override { cell().RemoveListeners(); }
	void SetOnClickCallback(std::function<void()> callback) override;
	void Invoke() override { cell().InvokeTap(); }
	Rectangle* rectangle() const override { return &cell().containerRect(); }

private:
	VirtualGridCellContainer& cell() const { return *object().Find<VirtualGridCellContainer>(); }
};

namespace VirtualCellExtensions {
Ref<IClickable> AsClickable(VirtualGridCellContainer& cell);
}

} // namespace critters
