#include "kit/Monkey.h"

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupViewControllerBase.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/ScreenQuery.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/Input.h"
#include "velmora/engine/ui/PointerHandler.h"
#include "velmora/engine/ui/TopmostTouch.h"

#include <fmt/format.h>

namespace {

// In seconds of game time. Long frames are used for waiting, since they cost no more than short ones.
constexpr double LongFrame = 0.1;
constexpr double MaxHesitation = 3;
constexpr double WatchingTime = 20;

constexpr int ActionsPerMood = 25;
constexpr int MaxStepsBack = 400;
constexpr int MaxHitTests = 12; // each walks the whole scene
constexpr int LongPressFrames = 25;
constexpr int DragFrames = 4;

// Deleting the account would remove the prepared save; it has its own tests. The confirmation is avoided as well, since
// it may appear under a finger that is already down.
bool IsOffLimits(const Object& object) {
	const std::string path = object.path();
	if (path.contains("Delete")) return true;
	if (!path.contains("OptionsPopupView")) return false;
	const auto* button = dynamic_cast<const Component*>(object.FindInParents<IPointerHandler>());
	return button && ScreenQuery::TextIn(button->object()) == "Delete";
}

bool TakesInput() {
	const CustomEventSystem* dispatcher = CustomEventSystem::Instance();
	return dispatcher && dispatcher->isProcessing();
}

// Null if there is no popup, or before the starter critter is chosen.
std::shared_ptr<PopupViewControllerBase> TopPopup(TestPlayer& player) {
	const auto& stack = player.Get<PopupFactory>().popupStack();
	return stack ? std::dynamic_pointer_cast<PopupViewControllerBase>(stack->topPopup()) : nullptr;
}

// All objects below the parent that take presses, or all in the scene if it is null.
std::vector<const Object*> Pressables(const Ref<Object>& parent) {
	std::vector<const Object*> objects;
	for (auto* handler :
		parent ? parent->FindAllInChildren<IPointerHandler>() : World::Current().FindAll<IPointerHandler>())
		objects.push_back(&dynamic_cast<Component&>(*handler).object());
	return objects;
}

std::size_t HashOfPath(const Object& object) {
	std::size_t hash = 0;
	for (const Object* above = &object; above; above = above->parent())
		hash = hash * 31 + std::hash<std::string_view>()(above->name());
	return hash;
}

void Note(const std::string& action) { Log::Information("> " + action); }

} // namespace

void Monkey::Act(int actions) {
	for (int action = 0; action < actions; ++action) {
		if (OneIn(ActionsPerMood)) isHasty = OneIn(3);
		ActOnce();
		Hesitate();
		NotePopup();
	}
}

void Monkey::ActOnce() {
	struct Action {
		void (Monkey::*perform)();
		int weight;
	};
	static constexpr Action Actions[] = {{&Monkey::TapTarget, 1480}, {&Monkey::TapRepeatedly, 90},
		{&Monkey::TapAnywhere, 50}, {&Monkey::LongPress, 30}, {&Monkey::Drag, 90}, {&Monkey::Scroll, 90},
		{&Monkey::GoBack, 100}, {&Monkey::FumbleWhilePressing, 40}, {&Monkey::Type, 20}, {&Monkey::Idle, 20},
		{&Monkey::StayAway, 8}, {&Monkey::JumpClock, 8}, {&Monkey::Resize, 10}, {&Monkey::Restart, 2},
		{&Monkey::Reopen, 1}, {&Monkey::Crash, 1}};
	int total = 0;
	for (const Action& action : Actions) total += action.weight;
	int lot = random.Range(0, total);
	for (const Action& action : Actions)
		if ((lot -= action.weight) < 0) return (this->*action.perform)();
}

// Quick actions find more faults, but only waiting leads to all screens.
void Monkey::Hesitate() {
	if (isHasty) return player.Step(random.Range(0, 4));
	for (double waited = 0; waited < MaxHesitation; waited += LongFrame) {
		player.Wait(LongFrame, LongFrame);
		const auto top = TopPopup(player);
		if (TakesInput() && (!top || top->isOpen())) return;
	}
}

Vector2 Monkey::ChooseTarget() {
	// Objects below a popup can rarely be reached.
	const auto top = TopPopup(player);
	const Ref<Object> popup = top && !OneIn(8) ? top->viewObject() : nullptr;
	std::vector<std::pair<float, const Object*>> candidates;
	for (const Object* object : Pressables(popup)) {
		const auto wear = static_cast<float>(1 + touches[HashOfPath(*object)]);
		candidates.emplace_back(random.Range(0.0f, 1.0f) * std::sqrt(wear), object);
	}
	std::ranges::stable_sort(candidates, {}, [](const auto& candidate) { return candidate.first; });

	std::optional<Vector2> covered;
	int hitTests = 0;
	for (const auto& [priority, object] : candidates) {
		const std::optional<Rect> rect = ScreenQuery::VisibleRect(*object);
		if (!rect) continue;
		const Vector2 point{rect->left + rect->width * random.Range(0.2f, 0.8f),
			rect->bottom + rect->height * random.Range(0.2f, 0.8f)};
		const Object* touched = TopmostTouch(point);
		if (touched && touched->FindInParents<IPointerHandler>() == object->Find<IPointerHandler>()) {
			++touches[HashOfPath(*object)];
			return point;
		}
		covered = point;
		if (++hitTests == MaxHitTests) break;
	}
	return covered ? *covered : Anywhere();
}

Vector2 Monkey::Anywhere() { return {random.Range(0.0f, Screen::width()), random.Range(0.0f, Screen::height())}; }

bool Monkey::Press(Vector2 point, int finger) {
	const Object* touched = TopmostTouch(point);
	if (touched && IsOffLimits(*touched)) return false;
	Note("Press " + (touched ? touched->path() : "nothing"));
	Input::Current().Press(point, finger);
	return true;
}

void Monkey::Touch(Vector2 from, Vector2 to, int frames) {
	if (!Press(from)) return;
	for (int frame = 0; frame < frames; ++frame) {
		Input::Current().Move(from + (to - from) * (static_cast<float>(frame) / static_cast<float>(frames)));
		player.Step();
	}
	player.Release();
}

void Monkey::TapIfVisible(std::string_view selector) {
	const auto found = ScreenQuery::FindVisible(selector);
	if (!found.empty()) Tap(ScreenQuery::VisibleRect(*found.front())->middle());
}

void Monkey::TapRepeatedly() {
	const Vector2 target = ChooseTarget();
	for (int taps = OneOf({2, 2, 2, 6}); taps > 0; --taps) Tap(target);
}

void Monkey::LongPress() {
	const Vector2 target = ChooseTarget();
	Touch(target, target, LongPressFrames);
}

void Monkey::Drag() {
	const Vector2 from = ChooseTarget();
	Touch(from, OneIn(2) ? ChooseTarget() : Anywhere(), DragFrames);
}

// Performs another action between the press and the release.
void Monkey::FumbleWhilePressing() {
	if (!Press(ChooseTarget())) return;
	player.Step(OneOf({1, LongPressFrames}));
	(this->*OneOf({&Monkey::GoBack, &Monkey::GoBack, &Monkey::Scroll, &Monkey::Resize, &Monkey::TapWithSecondFinger, &Monkey::TapWithSecondFinger, &Monkey::JumpClock, &Monkey::StayAway}))();
	player.Step(random.Range(0, 4));
	player.Release();
}

void Monkey::TapWithSecondFinger() {
	if (!Press(ChooseTarget(), 1)) return;
	player.Step();
	Input::Current().Release(1);
}

void Monkey::Scroll() {
	Note("Scroll");
	Input::Current().Move(ChooseTarget());
	Input::Current().TurnWheel({0, static_cast<float>(random.Range(-12, 6))});
	player.Step();
}

// Unlike TestPlayer, it does not wait until the game takes input.
void Monkey::PressKey(Key key) {
	Note("Key " + std::string(NameOf(key)));
	Input::Current().PressKey(key);
	player.Step();
	Input::Current().ReleaseKey(key);
}

void Monkey::Type() {
	const std::string texts[] = {"Pip", "<b>{0}</size>", "🦊 ação 名", std::string(200, 'W'), " "};
	Input::Current().Type(OneOf(texts));
	player.Step();
	PressKey(OneOf({Key::Enter, Key::Enter, Key::Backspace, Key::Delete, Key::Left, Key::Home}));
}

void Monkey::Idle() { player.Wait(5, LongFrame); }

void Monkey::StayAway() {
	player.Pause();
	player.Resume(TimeSpan::FromMinutes(OneIn(3) ? 1 : random.Range(0, 2000)));
}

// Changes the device's date in either direction while the game runs, and sometimes its time zone.
void Monkey::JumpClock() {
	const int minutes = random.Range(-1000, 3000) / OneOf({1, 60});
	Note(fmt::format("Move the clock by {} minutes", minutes));
	player.clock().now = player.clock().now.AddSeconds(minutes * 60.0);
	if (OneIn(4)) player.device().offset = TimeSpan::FromHours(random.Range(-12, 15));
}

void Monkey::Resize() {
	const std::pair<int, int> sizes[] = {{540, 960}, {540, 1260}, {1280, 720}, {300, 1400}, {64, 48}};
	const auto [width, height] = OneOf(sizes);
	Note(fmt::format("Resize to {} by {}", width, height));
	player.ResizeWindow(width, height);
}

void Monkey::Reopen() { player.Reopen(TimeSpan::FromHours(random.Range(0, 30))); }

void Monkey::Crash() {
	player.Kill();
	player.Start();
}

void Monkey::NotePopup() {
	const auto top = TopPopup(player);
	if (!top || !top->viewObject()) return;
	popupsMet_.insert(top->popupName());
	popupsMet_.insert(top->viewObject()->name());
}

bool Monkey::IsAtBattle() {
	if (TopPopup(player) || !TakesInput() || !player.Get<IGameplayReader>().defaultGameFlowController()) return false;
	// The menu bar can be reached only if nothing else covers the screen.
	const Object* touched = TopmostTouch({Screen::width() / 2, 60});
	return player.Sees("MenuTabView") && (!touched || touched->path().contains("MenuTabView"));
}

void Monkey::ReturnToBattle() {
	for (int step = 0; step < MaxStepsBack && !IsAtBattle(); ++step) {
		// Popups that the back key does not close need a tap. Tutorials can disable the back key, but not the open
		// menu tab.
		step % 3 == 2 ? TapTarget() : GoBack();
		if (step % 30 == 29) TapIfVisible("MenuTabView/Open");
		player.Wait(0.5, LongFrame);
		NotePopup();
	}
	player.WaitUntil("the way back to the battle", [this] { return IsAtBattle(); });
}

void Monkey::WatchBattle() {
	for (int second = 0; second < WatchingTime && !TopPopup(player); ++second) {
		TapIfVisible("BossButton");
		player.Wait(1, LongFrame);
	}
}
