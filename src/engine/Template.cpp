/*
 * Turns the XML of a template into a sleeping tree of objects and makes copies of that tree for
 * the scene. Reading has three stages: the elements build objects, components and field values,
 * then the references gathered on the way are filled by name, then the tree is checked for
 * references left unset. References have to wait because they may name an object that stands later
 * in the file. A template based on another begins with a copy of that one's tree and reads its own
 * elements over it.
 */
#include "engine/Template.h"

#include "base/Exception.h"
#include "base/Record.h"
#include "base/Text.h"
#include "engine/ComponentTypes.h"
#include "engine/TreeCopy.h"

#include <algorithm>
#include <pugixml.hpp>

// Reads one template. Mistakes are collected, so that an author sees all of them at once.
class TemplateReader {
public:
	// Text, file and find are not copied, so they must outlive the reader. Template::Read uses it
	// up within one expression.
	TemplateReader(std::string_view text, const std::string& file, const Template::Finder& find)
		: text(text), file(file), find(find) {}

	std::unique_ptr<Object> Read() {
		// The gathered references keep nodes of this document for their messages, so it must live
		// until FillReferences is done.
		pugi::xml_document document;
		const auto result = document.load_buffer(text.data(), text.size());
		// Reading goes on after a parse error with whatever pugixml could build, so that mistakes
		// in that part are reported too.
		if (!result) Fail(result.offset, result.description());
		const auto root = document.document_element();
		std::unique_ptr<Object> tree;
		if (root && std::string_view(root.name()) != "Object") Fail(root, "a template begins with an Object");
		else if (root) tree = ReadNew(root);
		if (tree) {
			FillReferences(*tree);
			CheckReferences(*tree);
		}
		if (!mistakes.empty()) throw FormatException(Join(mistakes, "\n"));
		return tree;
	}

private:
	struct Reference {
		// The search for the name starts at this component's object.
		Component* component;
		// A list may move while it grows, so a reference is reached by its way from the component.
		std::function<RefBase*()> field;
		const ReferenceShape* shape;
		std::string name;
		// Gives the line number when the reference cannot be filled.
		pugi::xml_node node;
		std::string path;
	};

	int LineAt(std::ptrdiff_t offset) const {
		const auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, static_cast<std::ptrdiff_t>(text.size()));
		return 1 + static_cast<int>(std::count(text.begin(), end, '\n'));
	}
	void Fail(std::ptrdiff_t offset, std::string_view message) {
		mistakes.push_back(file + ":" + std::to_string(LineAt(offset)) + ": " + std::string(message));
	}
	void Fail(const pugi::xml_node& node, std::string_view message) { Fail(node.offset_debug(), message); }

	std::unique_ptr<Object> ReadNew(const pugi::xml_node& node) {
		std::unique_ptr<Object> object;
		if (const auto address = node.attribute("template")) {
			const auto base = find ? find(address.value()) : nullptr;
			if (base) object = TreeCopy::Of(base->root());
			else Fail(node, std::string("there is no template ") + address.value());
		}
		// Also reached when the base template is not found: a plain object takes its place, so
		// that the rest of the element is still read and its mistakes are reported.
		if (!object) object.reset(new Object(node.attribute("name").value()));
		ReadOver(node, *object);
		return object;
	}

	void ReadOver(const pugi::xml_node& node, Object& object) {
		// Attributes come before components, because a Rectangle takes over the position of its
		// place at the moment it joins.
		for (const auto& attribute : node.attributes()) ReadObjectAttribute(node, attribute, object);
		for (const auto& child : node.children()) {
			if (child.type() != pugi::node_element) continue;
			if (std::string_view(child.name()) == "Object") ReadChild(child, object);
			else ReadComponent(child, object);
		}
	}

	void ReadObjectAttribute(const pugi::xml_node& node, const pugi::xml_attribute& attribute, Object& object) {
		const std::string_view name = attribute.name();
		const std::string_view value = attribute.value();
		auto set = [&](auto& target) {
			const auto& shape = ShapeOf<std::remove_cvref_t<decltype(target)>>::shape;
			if (!ReadText(shape, &target, value)) Fail(node, "Object." + std::string(name) + " must be " + ExpectedText(shape));
		};
		if (name == "template") return;
		if (name == "name") return object.SetName(std::string(value));
		if (name == "active") return set(object.switchedOn);
		// Starts from the neutral value of the attribute. It is set even when the text did not
		// fit, which does no harm, as the recorded mistake keeps Read from returning the tree.
		Vector3 vector = name == "scale" ? Vector3(1, 1, 1) : Vector3();
		if (name != "position" && name != "angles" && name != "scale") {
			return Fail(node, "an Object has no " + std::string(name));
		}
		set(vector);
		if (name == "position") object.place_.SetPosition(vector);
		if (name == "angles") object.place_.SetAngles(vector);
		if (name == "scale") object.place_.SetScale(vector);
	}

	void ReadChild(const pugi::xml_node& node, Object& parent) {
		const std::string_view name = node.attribute("name").value();
		// Inside a copy of another template a named child that exists already is changed in place:
		// an Object "label" below one based on "button" alters the button's own label. A child
		// without a name or without a match is added.
		if (!name.empty() && inherited(node)) {
			for (Object* child : parent.children_) {
				if (child->name_ == name) return ReadOver(node, *child);
			}
		}
		parent.AddChildAsleep(ReadNew(node));
	}

	// Whether an element stands inside an object that began as a copy of another template.
	static bool inherited(pugi::xml_node node) {
		// Begins at the parent, so a template attribute on the element itself does not count.
		for (node = node.parent(); node; node = node.parent()) {
			if (node.attribute("template")) return true;
		}
		return false;
	}

	void ReadComponent(const pugi::xml_node& node, Object& object) {
		const ComponentType* type = ComponentTypes::Find(node.name());
		if (!type) return Fail(node, std::string("there is no component ") + node.name());
		Component* component = nullptr;
		if (inherited(node) || node.parent().attribute("template")) {
			// Inside a copy an element changes the component of its type that is already there,
			// the last one if there are several. Elsewhere each element adds a component.
			for (const auto& present : object.components_) {
				if (&present->type() == type) component = present.get();
			}
		}
		if (!component) component = &object.AddAsleep(*type);
		// The way may start with a plain pointer: the object's list holds its components by
		// pointer, so adding more of them does not move this one.
		ReadMembers(node, type->members(), component, *component, [component]() -> void* { return component; }, node.name());
	}

	using Way = std::function<void*()>;

	// Reads attributes and child elements into the fields of a component or a nested record. The
	// record is where the fields are now; the way finds the same place again later, when growing
	// lists may have moved it. The path serves messages only.
	void ReadMembers(const pugi::xml_node& node, const MemberTable& table, void* record, Component& component, const Way& way,
		const std::string& path) {
		for (const auto& attribute : node.attributes()) {
			const std::string_view name = attribute.name();
			// This switch is no entry of the member table, and it is recognised only on the
			// component's own element, not on nested records.
			if (record == &component && name == "enabled") {
				component.switchedOn = attribute.as_bool();
				continue;
			}
			const Member* member = FindMember(node, table, name, path);
			if (!member) continue;
			ReadAttribute(node, *member->shape, member->In(record), attribute.value(), component,
				[way, member] { return member->In(way()); }, path + "." + std::string(name));
		}
		// All elements of a list are added before they are read: growing moves the fields that references wait to fill.
		std::vector<std::pair<std::string_view, std::size_t>> next;
		for (const auto& child : node.children()) {
			if (child.type() != pugi::node_element) continue;
			const Member* member = FindMember(node, table, child.name(), path);
			if (member && isList(*member->shape)) AddElement(*member->shape, member->In(record));
		}
		for (const auto& child : node.children()) {
			if (child.type() != pugi::node_element) continue;
			// The first pass has already reported unknown fields, so a plain Find avoids reporting
			// them twice.
			const Member* member = table.Find(child.name());
			if (!member) continue;
			const Shape* shape = member->shape;
			void* value = member->In(record);
			Way inner = [way, member] { return member->In(way()); };
			if (isList(*shape)) {
				auto count = std::find_if(next.begin(), next.end(), [&](auto& each) { return each.first == member->name; });
				if (count == next.end()) {
					// A list of the template that this one is based on keeps its elements in front.
					const auto own = std::distance(node.children(child.name()).begin(), node.children(child.name()).end());
					// The first own element follows those inherited: with 2 from the base and 3
					// here the list now counts 5, so the own ones get the indices 2, 3 and 4.
					next.emplace_back(member->name, shape->elements(value).count - own);
					count = std::prev(next.end());
				}
				const std::size_t index = count->second++;
				value = ElementAt(*shape, value, index);
				// Wraps the former way: first to the list, wherever it is by then, then to the
				// element in it.
				inner = [inner, list = shape, index] { return ElementAt(*list, inner(), index); };
				shape = shape->element;
			}
			ReadElement(child, *shape, value, component, inner, path + "." + child.name());
		}
	}

	static bool isList(const Shape& shape) { return shape.kind == ShapeKind::List || shape.kind == ShapeKind::Array; }

	const Member* FindMember(const pugi::xml_node& node, const MemberTable& table, std::string_view name, const std::string& path) {
		const Member* member = table.Find(name);
		if (!member || member->constant) {
			Fail(node, path + " has no field " + std::string(name));
			return nullptr;
		}
		return member;
	}

	void ReadElement(const pugi::xml_node& node, const Shape& shape, void* value, Component& component, const Way& way,
		const std::string& path) {
		if (shape.kind == ShapeKind::Pointer || shape.kind == ShapeKind::Optional) {
			void* target = shape.target(value);
			// A value that came with the base template is kept and read over; only a missing one
			// is created.
			if (!target) target = shape.create(value, nullptr);
			const Shape* holder = &shape;
			return ReadElement(node, *shape.element, target, component, [way, holder] { return holder->target(way()); }, path);
		}
		if (shape.kind == ShapeKind::Record) {
			return ReadMembers(node, shape.table(value), value, component, way, path);
		}
		// A value attribute wins over the text between the tags.
		const auto attribute = node.attribute("value");
		ReadAttribute(node, shape, value, attribute ? attribute.value() : node.child_value(), component, way, path);
	}

	void ReadAttribute(const pugi::xml_node& node, const Shape& shape, void* value, std::string_view content,
		Component& component, const Way& way, const std::string& path) {
		// Only noted here. The field is filled once the whole tree stands.
		if (const auto* reference = ReferenceShape::Of(shape)) {
			auto field = [way] { return static_cast<RefBase*>(way()); };
			references.push_back({&component, field, reference, std::string(content), node, path});
			return;
		}
		if (isList(shape)) {
			// A list written as an attribute replaces what the base template had in it, while
			// child elements add to it. The text "1, 2, 3" gives three elements, and a blank text
			// leaves the list empty.
			shape.resize(value, 0);
			const auto parts = Split(content, ",");
			if (Trim(content).empty()) return;
			shape.resize(value, parts.size());
			for (std::size_t i = 0; i < parts.size(); ++i) {
				const Shape* list = &shape;
				ReadAttribute(node, *shape.element, ElementAt(shape, value, i), Trim(parts[i]), component,
					[way, list, i] { return ElementAt(*list, way(), i); }, path);
			}
			return;
		}
		if (shape.kind == ShapeKind::Optional) {
			return ReadAttribute(node, *shape.element, shape.create(value, nullptr), content, component, way, path);
		}
		if (!ReadText(shape, value, content)) Fail(node, path + " must be " + ExpectedText(shape));
	}

	// Runs after all reading, when no list grows any more, so the address that a way gives now
	// stays right.
	void FillReferences(Object& tree) {
		for (const auto& reference : references) {
			Object* object = FindNear(reference.component->object(), tree, reference.name);
			// Target is the address as the wanted type, entity the object or component behind it.
			// They are kept apart because a cast to an interface can give a different address.
			void* target = object;
			Entity* entity = object;
			if (object && reference.shape->cast) {
				target = nullptr;
				// The first component that can be cast to the wanted type is taken.
				for (const auto& component : object->components_) {
					target = component->type().As(*component, reference.shape->cast());
					entity = component.get();
					if (target) break;
				}
			}
			if (target) {
				reference.field()->Point(target, entity);
			} else if (!object) {
				Fail(reference.node, reference.path + " names " + reference.name + ", but there is no such object");
			} else {
				Fail(reference.node, reference.path + " names " + reference.name + ", which lacks the component that is needed");
			}
		}
	}

	// The nearest object of a name: below the given one, then below its parents in turn.
	static Object* FindNear(Object& start, Object& tree, std::string_view path) {
		// Ends at the root of the template, so a name cannot lead out of it. From a component on C
		// in A/B/C the search covers C, then B, then A.
		for (Object* from = &start; from; from = from == &tree ? nullptr : from->parent_) {
			if (Object* found = FindPath(*from, path)) return found;
		}
		return nullptr;
	}

	// Follows a path step by step: "panel/label" finds panel, then label below it. An empty path
	// gives the starting object itself, so an empty reference means the component's own object.
	static Object* FindPath(Object& from, std::string_view path) {
		Object* object = &from;
		while (object && !path.empty()) {
			const auto slash = path.find('/');
			object = object->FindNamed(path.substr(0, slash));
			path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
		}
		return object;
	}

	void CheckReferences(const Object& object) {
		for (const auto& component : object.components_) {
			CheckMembers(component->type().members(), component.get(), object.name_ + "." + std::string(component->type().name));
		}
		for (const Object* child : object.children_) CheckReferences(*child);
	}

	void CheckMembers(const MemberTable& table, void* record, const std::string& path) {
		for (const Member& member : table.members()) {
			// Optional fields may stay empty.
			if (member.optional || member.constant) continue;
			CheckValue(*member.shape, member.In(record), path + "." + std::string(member.name));
		}
	}

	// Looks for unset references in the value itself, in records and in lists. Other kinds are
	// passed over, and so is what stands behind a Pointer or Optional.
	void CheckValue(const Shape& shape, void* value, const std::string& path) {
		if (ReferenceShape::Of(shape)) {
			// A reference that was written in the file but could not be filled has its message
			// already. It is recognised by the address of its field.
			const bool reported = std::any_of(references.begin(), references.end(), [&](auto& each) { return each.field() == value; });
			if (!*static_cast<RefBase*>(value) && !reported) mistakes.push_back(file + ": " + path + " is not set");
		} else if (shape.kind == ShapeKind::Record) {
			CheckMembers(shape.table(value), value, path);
		} else if (isList(shape)) {
			const auto elements = shape.elements(value);
			for (std::size_t i = 0; i < elements.count; ++i) CheckValue(*shape.element, ElementAt(shape, value, i), path);
		}
	}

	std::string_view text;
	const std::string& file;
	const Template::Finder& find;
	std::vector<Reference> references;
	std::vector<std::string> mistakes;
};

std::shared_ptr<const Template> Template::Read(std::string_view text, const std::string& fileName, const Finder& find) {
	return std::make_shared<Template>(TemplateReader(text, fileName, find).Read());
}

Object& Template::Instantiate(Object* parent, Scope* scope) const {
	// The template's own tree stays asleep and unchanged; only the copy wakes.
	return Object::Wake(TreeCopy::Of(*tree), parent, scope);
}

Object& Template::InstantiateAt(const Vector3& position, const Quaternion& rotation) const {
	auto copy = TreeCopy::Of(*tree);
	// Set while the copy still sleeps, so that its components wake in the right place. With a
	// Rectangle on the root this sets the anchored position.
	copy->place().SetPosition(position);
	copy->place().SetRotation(rotation);
	return Object::Wake(std::move(copy), nullptr);
}
