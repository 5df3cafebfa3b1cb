#include "kit/Monkey.h"

#include "engine/scene/World.h"
#include "engine/ui/Input.h"
#include "engine/ui/PointerHandler.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "kit/ScreenQuery.h"
#include "kit/TestClock.h"

namespace {

constexpr Vector2 ScreenSize{1080, 1920};
constexpr int MostStepsBack = 300;

// Deleting the account ends the run on purpose, and has tests of its own.
bool IsOffLimits(const Object& object) { return object.path().contains("Delete"); }

} // namespace

void Monkey::Act(int actions) {
	for (int action = 0; action < actions; ++action) {
		ActOnce();
		// Mostly too soon for the screen: that is where the faults are.
		player.Step(random.Range(0, 4) == 0 ? 14 : random.Range(0, 4));
		NotePopups();
	}
}

void Monkey::ActOnce() {
	const std::pair<int, std::function<void()>> weightedActions[] = {
		{680,
			[this] {
				const Vector2 target = ChooseTarget();
				Touch(target, target, 1);
			}},
		{30,
			[this] {
				const Vector2 target = ChooseTarget();
				for (int tap = 0; tap < 2; ++tap) Touch(target, target, 1);
			}},
		{20,
			[this] {
				const Vector2 target = ChooseTarget();
				Touch(target, target, 35);
			}},
		{40,
			[this] {
				const Vector2 point = Anywhere();
				Touch(point, point, 1);
			}},
		{50,
			[this] {
				const Vector2 from = ChooseTarget();
				Touch(from, Anywhere(), 5);
			}},
		{40, [this] { Scroll(); }},
		{80, [this] { PressKey(Key::Escape); }},
		{15, [this] { Type(); }},
		{30, [this] { player.Wait(5, 0.1); }},
		{6, [this] { StayAway(); }},
		{5, [this] { Resize(); }},
		{2, [this] { player.Restart(); }},
		{2, [this] { player.Reopen(TimeSpan::FromHours(random.Range(0, 30))); }},
	};
	int total = 0;
	for (const auto& [weight, action] : weightedActions) total += weight;
	int lot = random.Range(0, total);
	for (const auto& [weight, action] : weightedActions)
		if ((lot -= weight) < 0) return action();
}

Vector2 Monkey::ChooseTarget() {
	std::vector<std::pair<float, const Object*>> candidates;
	for (Component* component : World::Current().FindAll<Component>()) {
		if (!component->isActive() || !dynamic_cast<IPointerHandler*>(component)) continue;
		const Object& object = component->object();
		candidates.emplace_back(random.Range(0.1f, 1.0f) * static_cast<float>(1 + touches[object.path()]), &object);
	}
	std::ranges::stable_sort(candidates, {}, [](const auto& candidate) { return candidate.first; });
	for (const auto& [priority, object] : candidates) {
		const ScreenQuery::Aim aim = ScreenQuery::AimAt(*object);
		if (!aim.obstacle.empty() || IsOffLimits(*object)) continue;
		++touches[object->path()];
		return aim.point;
	}
	return Anywhere();
}

Vector2 Monkey::Anywhere() { return {random.Range(0.0f, ScreenSize.x), random.Range(0.0f, ScreenSize.y)}; }

void Monkey::Touch(Vector2 from, Vector2 to, int frames) {
	if (from == to && frames == 1) return player.TapAt(from);
	Input::Current().Press(from);
	for (int frame = 0; frame < frames; ++frame) {
		Input::Current().Move(from + (to - from) * (static_cast<float>(frame) / static_cast<float>(frames)));
		player.Step();
	}
	player.Release();
}

// Unlike the test player, it does not wait for the game to be ready for it.
void Monkey::PressKey(Key key) {
	Input::Current().PressKey(key);
	player.Step();
	Input::Current().ReleaseKey(key);
}

void Monkey::Scroll() {
	Input::Current().Move(ChooseTarget());
	Input::Current().TurnWheel({0, static_cast<float>(random.Range(-12, 6))});
}

void Monkey::Type() {
	const std::string texts[] = {"Pip", "<b>{0}</size>", "🦊 ação 名", std::string(200, 'W'), " "};
	Input::Current().Type(texts[random.Range(0, static_cast<std::int32_t>(std::size(texts)))]);
	player.Step();
	PressKey(random.Range(0, 2) == 0 ? Key::Enter : Key::Backspace);
}

void Monkey::StayAway() {
	player.Pause();
	player.Resume(TimeSpan::FromMinutes(random.Range(0, 3) == 0 ? 1 : random.Range(0, 2000)));
}

void Monkey::Resize() {
	const std::pair<int, int> sizes[] = {{540, 960}, {540, 1260}, {1280, 720}};
	const auto [width, height] = sizes[random.Range(0, static_cast<std::int32_t>(std::size(sizes)))];
	player.ResizeWindow(width, height);
}

void Monkey::NotePopups() {
	for (const auto* popup : World::Current().FindAll<BaseAnimatedPopupView>())
		if (popup->isActive()) popupsMet_.insert(popup->object().name());
}

void Monkey::ReturnToBattle() {
	const auto isBack = [this] { return player.CanTap("MenuTabView/Roster") && !player.Sees<BaseAnimatedPopupView>(); };
	for (int step = 0; step < MostStepsBack && !isBack(); ++step) {
		// What the back key does not close wants an answer.
		if (step % 4 == 3)
			player.TapAt(ChooseTarget());
		else
			PressKey(Key::Escape);
		player.Wait(0.7);
	}
	player.WaitUntil("the way back to the battle", isBack);
}
