#include "kit/ScreenQuery.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Mask.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/text/TextTags.h"
#include "velmora/engine/ui/PointerHandler.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/TopmostTouch.h"

namespace ScreenQuery {
namespace {

constexpr std::size_t MaxTreeLines = 150;

using Objects = std::vector<Object*>;

Objects Roots() {
	if (!World::exists()) return {};
	Objects roots = World::Current().scenes();
	roots.push_back(&World::Current().survivors());
	return roots;
}

bool IsCalled(const Object& object, std::string_view name) {
	return object.name() == name ||
		std::ranges::any_of(object.components(), [name](const auto& each) { return each->type().name == name; });
}

void CollectBelow(const Object& parent, std::string_view name, Objects& found) {
	for (Object* child : parent.children()) {
		if (IsCalled(*child, name) && std::ranges::find(found, child) == found.end()) found.push_back(child);
		CollectBelow(*child, name, found);
	}
}

void KeepVisible(Objects& objects) {
	std::erase_if(objects, [](const Object* object) { return !VisibleRect(*object); });
}

// Applies one path segment of a selector: "Card" or "Card[2]".
Objects Narrow(const Objects& parents, std::string_view part) {
	const std::size_t bracket = part.ends_with(']') ? part.rfind('[') : part.npos;
	Objects found;
	for (const Object* parent : parents) CollectBelow(*parent, part.substr(0, bracket), found);
	if (bracket == part.npos) return found;
	KeepVisible(found);
	const auto index = Parse<std::uint32_t>(part.substr(bracket + 1, part.size() - bracket - 2));
	return index < found.size() ? Objects{found[index]} : Objects();
}

std::optional<Rect> Intersect(const Rect& first, const Rect& second) {
	const float left = std::max(first.left, second.left);
	const float bottom = std::max(first.bottom, second.bottom);
	const float right = std::min(first.left + first.width, second.left + second.width);
	const float top = std::min(first.top(), second.top());
	// Rectangles that only share an edge do not intersect, but a label's own rectangle may have zero size.
	const bool isSliver = (right == left && first.width > 0) || (top == bottom && first.height > 0);
	if (right < left || top < bottom || isSliver) return std::nullopt;
	return Rect{left, bottom, right - left, top - bottom};
}

template<class T>
T* FindActive(const Object& object) {
	T* component = object.Find<T>();
	return component && component->isActive() ? component : nullptr;
}

// Why the object is invisible regardless of its position; empty when nothing hides it.
std::string WhyHidden(const Object& object) {
	for (const Object* above = &object; above; above = above->parent()) {
		if (!above->isActiveLocally()) return "is hidden: " + above->name() + " is inactive";
		const Group* group = FindActive<Group>(*above);
		if (group && group->alpha() == 0) return "is hidden: " + above->name() + " is faded out";
		const Vector3& scale = above->transform().scale();
		if (scale.x == 0 || scale.y == 0) return "is hidden: " + above->name() + " has scale 0";
	}
	return {};
}

std::string PlainText(const Label& label) {
	if (!label.hasTags() || !label.text().contains('<')) return label.text();
	StyledText styled;
	ReadTags(label.text(), styled);
	std::string text;
	for (const TextCharacter& character : styled.characters) {
		if (!character.isIcon) text += ToUtf8(character.code);
	}
	return std::string(Trim(text));
}

bool IsShown(const Label& label) { return label.isActive() && label.alpha() > 0 && VisibleRect(label.object()); }

bool LiesIn(const Object* object, const Object& above) {
	while (object && object != &above) object = object->parent();
	return object != nullptr;
}

// Whether a hit test's result counts as a hit on the target. A hit on a button counts for the label on it.
bool CountsFor(const Object* touched, const Object& target) {
	if (!touched) return false;
	if (LiesIn(touched, target)) return true;
	if (const auto* handler = target.FindInParents<IPointerHandler>())
		return handler == touched->FindInParents<IPointerHandler>();
	const auto* list = target.FindInParents<IDragHandler>();
	return list && list == touched->FindInParents<IDragHandler>() && !touched->FindInParents<IPointerHandler>();
}

void DescribeTree(const Object& object, int depth, std::vector<std::string>& lines) {
	if (!object.isActive() || !WhyHidden(object).empty()) return;
	const bool isVisible = VisibleRect(object).has_value();
	const Label* label = isVisible ? FindActive<Label>(object) : nullptr;
	const bool takesTaps = isVisible && object.Find<IPointerHandler>();
	std::string line = std::string(2 * depth, ' ') + object.name();
	if (takesTaps) line += " (tap)";
	if (label) line += " \"" + PlainText(*label) + "\"";
	lines.push_back(std::move(line));
	const std::size_t before = lines.size();
	for (const Object* child : object.children()) DescribeTree(*child, depth + 1, lines);
	if (lines.size() == before && !label && !takesTaps) lines.pop_back();
}

} // namespace

Objects Find(std::string_view selector) {
	Objects found = Roots();
	for (const std::string& part : Split(selector, "/")) found = Narrow(found, part);
	return found;
}

Objects FindVisible(std::string_view selector) {
	Objects found = Find(selector);
	KeepVisible(found);
	return found;
}

Objects FindLabels(const std::function<bool(std::string_view)>& test) {
	Objects found;
	for (const Object* root : Roots()) {
		for (const Label* label : root->FindAllInChildren<Label>()) {
			if (test(PlainText(*label)) && IsShown(*label)) found.push_back(&label->object());
		}
	}
	return found;
}

std::optional<Rect> VisibleRect(const Object& object) {
	if (!object.isActive() || !WhyHidden(object).empty()) return std::nullopt;
	const Rect screen{0, 0, Screen::width(), Screen::height()};
	const Rectangle* rectangle = object.transform().rectangle();
	if (!rectangle) return screen;
	std::optional<Rect> left = Intersect(rectangle->screenArea(), screen);
	for (const Object* above = &object; above && left; above = above->parent()) {
		const Rectangle* bounds = above->transform().rectangle();
		if (bounds && FindActive<Mask>(*above)) left = Intersect(*left, bounds->screenArea());
		const Canvas* canvas = FindActive<Canvas>(*above);
		if (canvas && canvas->hasOwnOrder()) break;
	}
	return left;
}

std::optional<std::string> TextIn(const Object& object) {
	for (const Label* label : object.FindAllInChildren<Label>()) {
		if (IsShown(*label)) return PlainText(*label);
	}
	return std::nullopt;
}

Aim AimAt(const Object& target) {
	if (std::string reason = WhyHidden(target); !reason.empty()) return {.obstacle = std::move(reason)};
	const std::optional<Rect> rect = VisibleRect(target);
	if (!rect) return {.obstacle = "is off the screen or scrolled out of sight"};
	// Try the centre first, then other points, because the target may be partly covered.
	constexpr float shares[] = {0.5f, 0.2f, 0.8f};
	for (const float y : shares) {
		for (const float x : shares) {
			const Vector2 point{rect->left + rect->width * x, rect->bottom + rect->height * y};
			if (CountsFor(TopmostTouch(point), target)) return {.point = point};
		}
	}
	const Object* onTop = TopmostTouch(rect->middle());
	if (!onTop) return {.obstacle = "takes no touches"};
	return {.obstacle = "is covered or takes no touches: a touch there meets " + onTop->path()};
}

std::string Describe() {
	std::vector<std::string> lines;
	for (const Object* root : Roots()) DescribeTree(*root, 1, lines);
	// Keep the last lines: they describe what is drawn on top.
	if (lines.size() > MaxTreeLines) {
		lines.erase(lines.begin() + 1, lines.end() - MaxTreeLines);
		lines.front() = "  ...";
	}
	return Join(lines, "\n") + "\n";
}

} // namespace ScreenQuery
