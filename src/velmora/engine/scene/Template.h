#pragma once

#include "velmora/engine/scene/Object.h"

namespace velmora {

// A prototype tree of objects, written in XML, from which instances are cloned. The text reads like the screen:
//
//     <Object name="Card">
//         <Rectangle size="300 400"/>
//         <CardView title="Title" speed="2.5">
//             <traits trait="Fire" icon="FireIcon"/>
//         </CardView>
//         <Object name="Title"> <Label text="card_title"/> </Object>
//         <Object name="Close" template="CloseButton" position="130 180"/>
//     </Object>
//
// An object has a name, `active`, `position`, `angles`, `scale` and, as children, its components and further objects.
// With `template` it starts as a copy of that template; what stands in it changes the components and the named objects
// that the copy has, and adds the others. A component is the element of its class, a field an attribute; lists and
// records are elements of their own, or attributes with the parts between commas. A field that is left out keeps the
// component's default. References are filled by the name of an object: the nearest one, below the component's own
// object first. "A/B" names B below A. A name that fits several objects is a mistake, unless just one of them is a
// direct child. So is a new child that is named like one deeper in the inherited template, and the address of a sprite,
// TemplateRef or SoundRef that does not exist.
//
// A template is parsed once into a dormant tree, in which no callback runs; instantiating clones that tree.
class Template {
public:
	using Finder = std::function<std::shared_ptr<const Template>(const std::string& address)>;

	// Throws a FormatException with every mistake that it finds, each with the file's name and line.
	static std::shared_ptr<const Template> Read(std::string_view text, const std::string& fileName, const Finder& find);
	explicit Template(std::unique_ptr<Object> tree) : tree(std::move(tree)) {}

	// Synchronous; runs OnCreated and OnEnabled. With a scope, its services are injected before OnCreated.
	Object& Instantiate(Object* parent = nullptr, Scope* scope = nullptr) const;
	Object& InstantiateAt(const Vector3& position, const Quaternion& rotation = {}) const;

	// The dormant prototype, for reading only.
	const Object& root() const { return *tree; }

private:
	std::unique_ptr<Object> tree;
};

} // namespace velmora
