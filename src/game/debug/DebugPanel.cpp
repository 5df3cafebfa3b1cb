#include "game/debug/DebugPanel.h"

#include "game/debug/DebugOption.h"
#include "game/debug/DebugRow.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/ui/Input.h"

namespace critters {

namespace {

// Tests false when its scene has ended, so a restarted game begins without it.
Ref<DebugPanel> instance;

} // namespace

DebugPanel* DebugPanel::Instance() { return instance.get(); }

DebugPanel& DebugPanel::Initialize() { return *Templates::Get("DebugPanel")->Instantiate().Find<DebugPanel>(); }

void DebugPanel::List(Members& m) {
	m("window", window)("list", list)("pinnedList", pinnedList)("title", title)("row", row);
}

void DebugPanel::OnCreated() {
	if (instance) instance->object().Destroy();
	instance = this;
}

void DebugPanel::OnUpdate() {
	if (Input::Current().WentDown(Key::F1)) ToggleWindow();
}

void DebugPanel::OnButtonClicked(Button&) { ToggleWindow(); }

void DebugPanel::ToggleWindow() {
	if (window->isActiveLocally()) return Hide();
	Show();
}

void DebugPanel::Show() {
	window->SetActive(true);
	Refresh();
}

void DebugPanel::Hide() {
	window->SetActive(false);
	Refresh();
}

void DebugPanel::Pin(const std::string& id, bool isPinned) {
	if (isPinned)
		pinned.Add(id);
	else
		pinned.Remove(id);
	Refresh();
}

void DebugPanel::Refresh() {
	list->Clear();
	pinnedList->Clear();
	for (const std::shared_ptr<IDebugContainer>& container : containers) {
		std::string shownCategory = "none yet";
		for (const DebugOption& option : container->GetOptions()) {
			const std::string id = std::string(container->name()) + "/" + option.name;
			if (pinned.Contains(id)) AddRow(pinnedList, id, option);
			if (!window->isActiveLocally()) continue;
			if (option.category != shownCategory) {
				shownCategory = option.category;
				Object& heading = title->object().Copy(list.get());
				heading.SetActive(true);
				heading.Find<Label>()->SetText(container->name() + (shownCategory.empty() ? "" : ": " + shownCategory));
			}
			AddRow(list, id, option);
		}
	}
}

void DebugPanel::AddRow(const Ref<Object>& parent, const std::string& id, const DebugOption& option) {
	Object& copy = row->object().Copy(parent.get());
	copy.SetActive(true);
	DebugRow& added = *copy.Find<DebugRow>();
	added.Present(option);
	added.pin->SetOnSilently(pinned.Contains(id));
	added.pin->changed().Bind(this, [this, id](bool isOn) { Pin(id, isOn); });
}

} // namespace critters
