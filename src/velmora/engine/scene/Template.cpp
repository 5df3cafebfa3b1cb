/*
 * Turns the XML text of a template into a dormant tree of objects, and clones such trees into live
 * instances. Reading walks the elements once and sets plain values at once, while references to
 * objects are only noted. When the whole tree stands, the noted references are resolved by name,
 * and then the tree is searched for required ones that are still unset. These steps add to one
 * list of mistakes, which a single FormatException carries at the end. Instantiating copies the
 * stored tree and wakes the copy, so the prototype itself stays asleep.
 */
#include "velmora/engine/scene/Template.h"

#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/scene/TreeCopy.h"

#include <algorithm>
#include <fmt/ranges.h>
#include <pugixml.hpp>
#include <unordered_map>
#include <unordered_set>

namespace velmora {

// Reads one template. Mistakes are collected, so that an author sees all of them at once.
class TemplateReader {
public:
	// Keeps a view and two references, so the text, the file name and the finder have to outlive
	// the reader.
	TemplateReader(std::string_view text, const std::string& file, const Template::Finder& find)
		: text(text), file(file), find(find) {}

	std::unique_ptr<Object> Read() {
		pugi::xml_document document;
		const auto result = document.load_buffer(text.data(), text.size());
		// After a syntax error pugixml keeps what it had parsed up to there, so reading goes on
		// with that part and may add further mistakes.
		if (!result) Fail(result.offset, result.description());
		const auto root = document.document_element();
		std::unique_ptr<Object> tree;
		if (root && std::string_view(root.name()) != "Object")
			Fail(root, "a template begins with an Object");
		else if (root)
			tree = ReadNew(root);
		if (tree) {
			// Filling comes before checking, because the check takes an empty reference for a
			// mistake.
			FillReferences(*tree);
			CheckReferences(*tree);
		}
		if (!mistakes.empty()) throw FormatException(Join(mistakes, "\n"));
		return tree;
	}

private:
	// A value that is being filled, and what messages call it. It is reached from its component each time, since a list
	// may move while it grows.
	struct Field {
		// Null for a whole component, whose members come from its type instead.
		const TypeDescriptor* descriptor;
		std::function<void*()> locate;
		Component* component;
		// Such as CardView.title. The elements of a list share the path of the list.
		std::string path;

		// Wraps the record's locator in one that steps on to the member, so a nested field is
		// reached by a chain of calls from the component down. The member is held by pointer and
		// has to stay in its table as long as the field is used.
		Field Inner(const Member& member) const {
			return {member.descriptor, [locate = locate, member = &member] { return member->In(locate()); }, component,
				path + "." + std::string(member.name)};
		}
		Field Element(std::size_t index) const {
			return {descriptor->element,
				[locate = locate, list = descriptor, index] { return ElementAt(*list, locate(), index); }, component,
				path};
		}
		// What a pointer or optional value holds.
		Field Held() const {
			return {descriptor->element, [locate = locate, holder = descriptor] { return holder->target(locate()); },
				component, path};
		}
	};

	// A reference that was read but not yet filled, since the object it names may stand further
	// down in the text. The node belongs to the document in Read, so it is usable only while that
	// runs.
	struct Reference {
		Field field;
		std::string name;
		pugi::xml_node node;
	};

	int LineAt(std::ptrdiff_t offset) const {
		const auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, static_cast<std::ptrdiff_t>(text.size()));
		return 1 + static_cast<int>(std::count(text.begin(), end, '\n'));
	}
	void Fail(std::ptrdiff_t offset, std::string_view message) {
		mistakes.push_back(file + ":" + std::to_string(LineAt(offset)) + ": " + std::string(message));
	}
	void Fail(const pugi::xml_node& node, std::string_view message) { Fail(node.offset_debug(), message); }

	void SetFromText(const pugi::xml_node& node, const TypeDescriptor& descriptor, void* value,
		std::string_view content, const std::string& path) {
		if (ReadText(descriptor, value, content)) return;
		Fail(node, path + " must be " + ExpectedText(descriptor) + ", not \"" + std::string(content) + "\"");
	}

	std::unique_ptr<Object> ReadNew(const pugi::xml_node& node) {
		std::unique_ptr<Object> object;
		if (const auto address = node.attribute("template")) {
			// Without a finder, every address counts as unknown.
			const auto base = find ? find(address.value()) : nullptr;
			if (base)
				object = Inherit(*base);
			else
				Fail(node, std::string("there is no template ") + address.value());
		}
		// Also reached after an unknown template was reported: the object then starts empty, so
		// that the rest of its element is still read for mistakes.
		if (!object) object.reset(new Object(node.attribute("name").value()));
		ReadOver(node, *object);
		return object;
	}

	std::unique_ptr<Object> Inherit(const Template& base) {
		auto copy = TreeCopy::Of(base.root());
		// Has to happen before the element's children are read, so that the objects they add are
		// not taken for inherited ones.
		NoteInherited(*copy);
		return copy;
	}

	// The root belongs to whoever names the template; its descendants count as inherited.
	void NoteInherited(const Object& object) {
		for (const Object* child : object.children_) {
			inherited.insert(child);
			NoteInherited(*child);
		}
	}

	// Applies an element to an object that may be new or inherited. A child element that is not
	// called Object is taken for a component, and text between the elements is skipped.
	void ReadOver(const pugi::xml_node& node, Object& object) {
		for (const auto& attribute : node.attributes()) ReadObjectAttribute(node, attribute, object);
		for (const auto& child : node.children()) {
			if (child.type() != pugi::node_element) continue;
			if (std::string_view(child.name()) == "Object")
				ReadChild(child, object);
			else
				ReadComponent(child, object);
		}
	}

	void ReadObjectAttribute(const pugi::xml_node& node, const pugi::xml_attribute& attribute, Object& object) {
		const std::string_view name = attribute.name();
		const std::string path = "Object." + std::string(name);
		// ReadNew and ReadChild deal with this one.
		if (name == "template") return;
		if (name == "name") return object.SetName(attribute.value());
		if (name == "active")
			return SetFromText(node, DescriptorOf<bool>::descriptor, &object.switchedOn, attribute.value(), path);
		// Starts from the neutral value, 1 for a scale and 0 for the others, and not from what an
		// inherited object has.
		Vector3 vector = name == "scale" ? Vector3(1, 1, 1) : Vector3();
		if (name != "position" && name != "angles" && name != "scale") {
			return Fail(node, "an Object has no " + std::string(name));
		}
		SetFromText(node, DescriptorOf<Vector3>::descriptor, &vector, attribute.value(), path);
		// A new object has no components from its element yet, so the position waits in the
		// transform until Transform::Joined hands it to a Rectangle. An inherited object that has
		// one gets the value as its anchored position while it is asleep.
		if (name == "position") object.transform_.SetPosition(vector);
		if (name == "angles") object.transform_.SetAngles(vector);
		if (name == "scale") object.transform_.SetScale(vector);
	}

	// A child named like a direct inherited child changes that object, and one named like a deeper
	// inherited object is a mistake. Any other is new, also one without a name.
	void ReadChild(const pugi::xml_node& node, Object& parent) {
		const std::string_view name = node.attribute("name").value();
		// Only inherited children are compared, so new siblings may share a name.
		const auto original = std::ranges::find_if(
			parent.children_, [&](const Object* child) { return child->name_ == name && inherited.contains(child); });
		if (!name.empty() && original != parent.children_.end()) {
			if (node.attribute("template"))
				Fail(node, std::string(name) + " is inherited, so it cannot begin as another template");
			return ReadOver(node, **original);
		}
		if (const Object* deeper = name.empty() ? nullptr : FindInherited(parent, name)) {
			Fail(node,
				std::string(name) + " is inherited as " + deeper->path() +
					": change it there, or give the new object another name");
		}
		// A child whose name was rejected above is still read as a new one, which brings up the
		// mistakes inside it as well.
		parent.AddChildAsleep(ReadNew(node));
	}

	// Searches depth first. An object that was added by this text is passed over with all that
	// lies below it, even if it began as a template of its own.
	const Object* FindInherited(const Object& parent, std::string_view name) const {
		for (const Object* child : parent.children_) {
			if (!inherited.contains(child)) continue;
			if (child->name_ == name) return child;
			if (const Object* found = FindInherited(*child, name)) return found;
		}
		return nullptr;
	}

	// Whether an element stands inside an object that began as a copy of another template.
	static bool isInherited(pugi::xml_node node) {
		// The walk begins at the parent, so a component's own object is asked first, then the
		// objects around it up to the root.
		for (node = node.parent(); node; node = node.parent()) {
			if (node.attribute("template")) return true;
		}
		return false;
	}

	void ReadComponent(const pugi::xml_node& node, Object& object) {
		const ComponentType* type = ComponentTypes::Find(node.name());
		if (!type) return Fail(node, std::string("there is no component ") + node.name());
		Component* component = nullptr;
		// Outside a copy, each element adds a component, so two elements of one class make two.
		// Inside a copy, the element changes the one that the object already has, the last if
		// there are several, and adds one only if there is none.
		if (isInherited(node)) {
			for (const auto& present : object.components_) {
				if (&present->type() == type) component = present.get();
			}
		}
		if (!component) component = &object.AddAsleep(*type);
		elements[component] = node;
		ReadMembers(
			node, type->members(), {nullptr, [component]() -> void* { return component; }, component, node.name()});
	}

	// Attributes are handled before child elements. A list given both ways is therefore first
	// replaced by the attribute and then extended by the elements.
	void ReadMembers(const pugi::xml_node& node, const MemberTable& table, const Field& record) {
		for (const auto& attribute : node.attributes()) {
			const std::string_view name = attribute.name();
			// The enabled flag that every component has.
			if (name == "enabled" && record.locate() == record.component) {
				SetFromText(node, DescriptorOf<bool>::descriptor, &record.component->switchedOn, attribute.value(),
					record.path + ".enabled");
			} else if (const ComponentType* companion = FindCompanion(table, name, record)) {
				ReadAttribute(node, CompanionField(*companion, name, record), attribute.value());
			} else if (const Member* member = FindMember(node, table, name, record.path)) {
				ReadAttribute(node, record.Inner(*member), attribute.value());
			}
		}
		for (const auto& child : node.children()) {
			if (child.type() != pugi::node_element) continue;
			const Member* member = FindMember(node, table, child.name(), record.path);
			if (!member) continue;
			const Field field = record.Inner(*member);
			if (!isList(*field.descriptor)) {
				ReadElement(child, field);
				continue;
			}
			// A list of the template that this one is based on keeps its elements in front.
			AddElement(*field.descriptor, field.locate());
			// The new element is the last one: after 3 inherited elements the count is now 4, and
			// the text is read into index 3.
			ReadElement(child, field.Element(field.descriptor->elements(field.locate()).count - 1));
		}
	}

	static const ComponentType* FindCompanion(const MemberTable& table, std::string_view name, const Field& record) {
		// Nested records have no companions, and a field of the component itself goes before a
		// companion's field of the same name.
		if (record.locate() != record.component || table.Find(name)) return nullptr;
		return ComponentTypes::FindCompanion(record.component->type().name, name);
	}

	// Takes the first component of the type on the object or adds one, so that several attributes
	// for one companion reach the same component. The type must have a member of this name, as the
	// result of the lookup is used directly.
	static Field CompanionField(const ComponentType& type, std::string_view name, const Field& host) {
		Object& object = host.component->object();
		const auto present = std::ranges::find(
			object.components_, &type, [](const auto& each) { return &each->type(); });
		Component* companion = present == object.components_.end() ? &object.AddAsleep(type) : present->get();
		// Keeps the path of the host, so messages name the element that the author wrote.
		const Field record{nullptr, [companion]() -> void* { return companion; }, companion, host.path};
		return record.Inner(*type.members().Find(name));
	}

	static bool isList(const TypeDescriptor& descriptor) {
		return descriptor.kind == TypeKind::List || descriptor.kind == TypeKind::Array;
	}

	const Member* FindMember(
		const pugi::xml_node& node, const MemberTable& table, std::string_view name, const std::string& path) {
		const Member* member = table.Find(name);
		// A constant member cannot be set from text and is reported like an unknown one.
		if (!member || member->constant) {
			Fail(node, path + " has no field " + std::string(name));
			return nullptr;
		}
		return member;
	}

	void ReadElement(const pugi::xml_node& node, const Field& field) {
		const TypeDescriptor& descriptor = *field.descriptor;
		if (descriptor.kind == TypeKind::Pointer || descriptor.kind == TypeKind::Optional) {
			// A value that is there already is kept, so an element over an inherited one changes
			// just the parts that it names.
			if (!descriptor.target(field.locate())) descriptor.create(field.locate(), nullptr);
			return ReadElement(node, field.Held());
		}
		if (descriptor.kind == TypeKind::Record) return ReadMembers(node, descriptor.table(field.locate()), field);
		// The content may stand in a value attribute or as the element's text; the attribute wins
		// if both are there.
		const auto attribute = node.attribute("value");
		ReadAttribute(node, field, attribute ? attribute.value() : node.child_value());
	}

	void ReadAttribute(const pugi::xml_node& node, const Field& field, std::string_view content) {
		const TypeDescriptor& descriptor = *field.descriptor;
		if (ReferenceDescriptor::Of(descriptor)) {
			references.push_back({field, std::string(content), node});
		} else if (isList(descriptor)) {
			// Blank text means an empty list, so an empty attribute clears an inherited one.
			const auto parts = Trim(content).empty() ? std::vector<std::string>() : Split(content, ",");
			// Shrinking to nothing first drops the inherited elements, which a single resize would
			// keep. "a, b" then gives two fresh elements, filled with "a" and "b".
			descriptor.resize(field.locate(), 0);
			descriptor.resize(field.locate(), parts.size());
			for (std::size_t i = 0; i < parts.size(); ++i) ReadAttribute(node, field.Element(i), Trim(parts[i]));
		} else if (descriptor.kind == TypeKind::Optional) {
			// The text gives the whole value, so unlike in ReadElement nothing has to be kept of
			// one that is there.
			descriptor.create(field.locate(), nullptr);
			ReadAttribute(node, field.Held(), content);
		} else {
			SetFromText(node, descriptor, field.locate(), content, field.path);
		}
	}

	void FillReferences(Object& tree) {
		for (const auto& [field, name, node] : references) {
			const std::vector<Object*> found = FindNear(field.component->object(), tree, name);
			const std::string naming = field.path + " names " + name;
			// Exactly one object has to fit. None and several are both mistakes, and the second
			// kind lists the paths of all that fit.
			if (found.size() != 1) {
				Fail(node,
					naming + (found.empty() ? ", but there is no such object" : ", which fits " + PathsOf(found)));
				continue;
			}
			const auto [target, entity] = TargetIn(found[0], *ReferenceDescriptor::Of(*field.descriptor));
			if (!target) Fail(node, naming + ", which lacks the component that is needed");
			static_cast<RefBase*>(field.locate())->Point(target, entity);
		}
	}

	static std::string PathsOf(const std::vector<Object*>& objects) {
		std::vector<std::string> paths;
		for (const Object* object : objects) paths.push_back(object->path());
		return Join(paths, " and ");
	}

	// What a reference of this kind means by the object: the object itself, or its first fitting component.
	static std::pair<void*, const Entity*> TargetIn(Object* object, const ReferenceDescriptor& reference) {
		// A reference without a cast is one to an object, not to a component.
		if (!object || !reference.cast) return {object, object};
		for (const auto& component : object->components_) {
			if (void* found = component->type().As(*component, reference.cast())) return {found, component.get()};
		}
		return {};
	}

	// The nearest objects of a name: below the given one, then below its parents in turn.
	static std::vector<Object*> FindNear(Object& start, Object& tree, const std::string& path) {
		// Stops at the first level that gives any match, even if it gives several. With two rows
		// that each have a Label, a component on the first row finds its own Label, while one on
		// the root above them finds both, which FillReferences rejects.
		for (Object* from = &start; from; from = from == &tree ? nullptr : from->parent_) {
			if (auto found = FindPath(*from, path); !found.empty()) return found;
		}
		return {};
	}

	static std::vector<Object*> FindPath(Object& from, const std::string& path) {
		std::vector<Object*> found{&from};
		// An empty name means the starting object, which is the component's own.
		if (path.empty()) return found;
		for (const std::string& name : Split(path, "/")) {
			// The exchange hands out the matches of the previous part and empties the list for
			// those of this one. For "A/B" each object that fits A is searched for B, which may
			// also lie deeper than directly below it.
			for (Object* above : std::exchange(found, {})) CollectNamed(*above, name, found);
		}
		return found;
	}

	// The object itself and its children go before all that lies deeper.
	static void CollectNamed(Object& from, std::string_view name, std::vector<Object*>& found) {
		if (from.name_ == name) return found.push_back(&from);
		// The list may hold matches from other branches, so only those that this object's children
		// add may end the search.
		const std::size_t before = found.size();
		std::ranges::copy_if(
			from.children_, std::back_inserter(found), [name](const Object* child) { return child->name_ == name; });
		if (found.size() > before) return;
		for (Object* child : from.children_) CollectNamed(*child, name, found);
	}

	// Covers the whole tree, including inherited components and those that no element names.
	void CheckReferences(const Object& object) {
		for (const auto& component : object.components_) {
			checked = component.get();
			// Starts anew for each component. An unset title in the CardView of Card is reported
			// as Card.CardView.title.
			checkedPath = {object.name_, component->type().name};
			CheckMembers(component->type().members(), checked);
		}
		for (const Object* child : object.children_) CheckReferences(*child);
	}

	void CheckMembers(const MemberTable& table, void* record) {
		for (const Member& member : table.members()) {
			// Skipping an optional member also skips all the references inside it.
			if (member.optional || member.constant) continue;
			checkedPath.push_back(member.name);
			CheckValue(*member.descriptor, member.In(record));
			checkedPath.pop_back();
		}
	}

	// Goes into records and lists down to the references in them. What a pointer or an optional
	// value holds is not looked into.
	void CheckValue(const TypeDescriptor& descriptor, void* value) {
		if (ReferenceDescriptor::Of(descriptor)) {
			if (!*static_cast<RefBase*>(value) && !isReported(value)) FailUnset();
		} else if (&descriptor == &DescriptorOf<TemplateRef>::descriptor) {
			if (!*static_cast<TemplateRef*>(value)) FailUnset();
		} else if (descriptor.kind == TypeKind::Record) {
			CheckMembers(descriptor.table(value), value);
		} else if (isList(descriptor)) {
			const std::size_t count = descriptor.elements(value).count;
			for (std::size_t i = 0; i < count; ++i) CheckValue(*descriptor.element, ElementAt(descriptor, value, i));
		}
	}

	void FailUnset() { Fail(elements[checked], fmt::format("{} is not set", fmt::join(checkedPath, "."))); }

	// A reference that the text names but that is still empty has had its mistake reported in
	// FillReferences, and must not be reported twice. It is recognised by its address, which is
	// located anew.
	bool isReported(const void* value) const {
		return std::ranges::any_of(references, [value](const Reference& each) { return each.field.locate() == value; });
	}

	std::string_view text;
	const std::string& file;
	const Template::Finder& find;
	std::vector<Reference> references;
	// Objects that came with a copied template, except the root of each copy.
	std::unordered_set<const Object*> inherited;
	std::unordered_map<const Component*, pugi::xml_node> elements; // of the components that the text names
	Component* checked = nullptr;
	std::vector<std::string_view> checkedPath; // the object, the component and its nested fields
	std::vector<std::string> mistakes;
};

// The reader lives only during this call, and its exception leaves before a Template is made.
std::shared_ptr<const Template> Template::Read(std::string_view text, const std::string& fileName, const Finder& find) {
	return std::make_shared<Template>(TemplateReader(text, fileName, find).Read());
}

Object& Template::Instantiate(Object* parent, Scope* scope) const {
	return Object::Wake(TreeCopy::Of(*tree), parent, scope);
}

// The copy is placed while it is still asleep, so its callbacks already see the final position. If
// its root has a Rectangle, x and y are taken as the anchored position.
Object& Template::InstantiateAt(const Vector3& position, const Quaternion& rotation) const {
	auto copy = TreeCopy::Of(*tree);
	copy->transform().SetPosition(position);
	copy->transform().SetRotation(rotation);
	return Object::Wake(std::move(copy), nullptr);
}

} // namespace velmora
