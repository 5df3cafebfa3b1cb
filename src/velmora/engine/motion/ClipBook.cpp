/*
 * Reads clips from XML into a ClipBook and shares loaded books by address. Reader goes over the
 * document twice, parameters first and then clips, because clips refer to parameters by index.
 * Each clip collects tracks and sorted events, in the form that Animator relies on. Mistakes in
 * the text end the reading with a FormatException that names file and line.
 */
#include "velmora/engine/motion/ClipBook.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/motion/Figure.h"

#include <algorithm>
#include <pugixml.hpp>
#include <unordered_map>

namespace velmora {

namespace {

// Parses the XML of a .clips file.
class Reader {
public:
	// Keeps a view and a reference, so the text and the file name must outlive the reader.
	Reader(std::string_view text, const std::string& file) : text(text), file(file) {}

	std::shared_ptr<const ClipBook> Read() {
		pugi::xml_document document;
		const auto result = document.load_buffer(text.data(), text.size());
		if (!result) Fail(result.offset, result.description());
		const auto root = document.document_element();
		// A separate pass lets a clip name a parameter that is declared after it. It also refuses
		// unknown elements, which the second pass would skip.
		for (const auto& node : root.children()) ReadParameter(node);
		for (const auto& node : root.children("Clip")) ReadClip(node);
		return book;
	}

private:
	[[noreturn]] void Fail(std::ptrdiff_t offset, const std::string& message) const {
		const auto line = 1 + std::count(text.begin(), text.begin() + offset, '\n');
		throw FormatException(file + ":" + std::to_string(line) + ": " + message);
	}
	[[noreturn]] void Fail(const pugi::xml_node& node, const std::string& message) const {
		Fail(node.offset_debug(), message);
	}

	// Parses an attribute; a missing one leaves the value unchanged.
	template<class T>
	void Take(const pugi::xml_node& node, const char* name, T& value) const {
		const auto attribute = node.attribute(name);
		if (attribute && !TryParse(attribute.value(), value)) Fail(node, std::string(name) + " is no number");
	}

	void ReadParameter(const pugi::xml_node& node) {
		const std::string_view kind = node.name();
		if (node.type() != pugi::node_element || kind == "Clip") return;
		if (kind != "Parameter" && kind != "Trigger") Fail(node, "there is no " + std::string(kind) + " among clips");
		ClipBook::Parameter parameter{.name = node.attribute("name").value(), .isTrigger = kind == "Trigger"};
		Take(node, "value", parameter.value);
		book->parameters.push_back(std::move(parameter));
	}

	int ParameterOf(const pugi::xml_node& node, std::string_view name) const {
		const int parameter = book->FindParameter(name);
		if (parameter < 0) Fail(node, "there is no parameter " + std::string(name));
		return parameter;
	}

	void ReadClip(const pugi::xml_node& node) {
		Clip clip;
		clip.name = node.attribute("name").value();
		clip.loops = node.attribute("loops").as_bool();
		clip.stays = node.attribute("stays").as_bool();
		Take(node, "seconds", clip.seconds);
		Take(node, "layer", clip.layer);
		// The length must be positive, or a looping clip would never use up its time in
		// Animator::Advance.
		if (clip.seconds <= 0) Fail(node, "a clip needs its seconds");
		// The layer is an index into the animator's layers.
		if (clip.layer < 0) Fail(node, "layers count from 0");
		if (const std::string_view when = node.attribute("when").value(); !when.empty()) {
			// For state=1 this splits the name from the value. A name alone, such as jump, has no
			// sign and keeps the default value of 1, which suits triggers and switches.
			const auto sign = when.find('=');
			clip.parameter = ParameterOf(node, when.substr(0, sign));
			if (sign != std::string_view::npos && !TryParse(when.substr(sign + 1), clip.whenValue)) {
				Fail(node, "when is a parameter, or a parameter and its value: state=1");
			}
		}
		if (const auto offset = node.attribute("offset")) clip.offsetParameter = ParameterOf(node, offset.value());
		// Comes after the length is read, since events are checked against it.
		for (const auto& child : node.children()) ReadPart(child, clip, node.attribute("straight").as_bool());
		// The highest layer decides, not the number of layers in use: clips on 0 and 2 make 3.
		book->layerCount = std::max(book->layerCount, clip.layer + 1);
		book->clips.push_back(std::move(clip));
	}

	void ReadPart(const pugi::xml_node& node, Clip& clip, bool isStraight) {
		const std::string_view kind = node.name();
		if (node.type() != pugi::node_element) return;
		if (kind == "Event") return ReadEvent(node, clip);
		if (kind != "Figure" && kind != "Child") Fail(node, "a clip has no " + std::string(kind));
		const char* naming = kind == "Figure" ? "part" : "name";
		// Apart from the one that names the target, each attribute is a property with its keys, so
		// one element can yield several tracks.
		for (const auto& attribute : node.attributes()) {
			if (std::string_view(attribute.name()) == naming) continue;
			if (kind == "Child" && std::string_view(attribute.name()) == "tint") {
				ReadTint(node, clip, isStraight);
				continue;
			}
			ClipTrack track;
			track.isOfFigure = kind == "Figure";
			track.name = node.attribute(naming).value();
			std::int64_t value = 0;
			if (!DescribeEnum(KeyedValue()).Find(attribute.name(), value)) {
				Fail(node, std::string(attribute.name()) + " cannot be keyed");
			}
			track.value = static_cast<KeyedValue>(value);
			// These values are switches or numbered shapes. Interpolating from shape 0 to 2 would
			// show shape 1 on the way.
			track.isStepped = track.value == KeyedValue::Active || track.value == KeyedValue::Eyes;
			// Eyes are written by name, and the names become numbers so that the same curve parser
			// reads them.
			if (!TryParse(track.value == KeyedValue::Eyes ? EyesAsNumbers(attribute.value()) : attribute.value(),
					track.keys) ||
				!track.keys.isSet()) {
				Fail(node, std::string(attribute.name()) + " needs keys, each a time and a value: 0 1, 0.5 1.2");
			}
			if (!isStraight) EaseInAndOut(track.keys);
			// A figure multiplies ScaleX and ScaleY across layers but would add Scale, so it
			// becomes two tracks with the same keys. A child keeps Scale, which sets all three
			// axes at once.
			if (track.isOfFigure && track.value == KeyedValue::Scale) {
				track.value = KeyedValue::ScaleX;
				clip.tracks.push_back(track);
				track.value = KeyedValue::ScaleY;
			}
			clip.tracks.push_back(std::move(track));
		}
	}

	// One track for each channel. Alpha has a key of its own.
	void ReadTint(const pugi::xml_node& node, Clip& clip, bool isStraight) const {
		Gradient colors;
		if (!TryParse(node.attribute("tint").value(), colors) || colors.keys.empty())
			Fail(node, "tint needs keys, each a time and a colour: 0 white, 0.5 #FFAA00");
		constexpr std::pair<KeyedValue, float Color::*> channels[] = {
			{KeyedValue::Red, &Color::red}, {KeyedValue::Green, &Color::green}, {KeyedValue::Blue, &Color::blue}};
		for (const auto& [value, channel] : channels) {
			ClipTrack& track = clip.tracks.emplace_back();
			track.name = node.attribute("name").value();
			track.value = value;
			// Each channel keeps the times of the colours: 0 white, 0.5 #FFAA00 gives green the
			// keys 0 1 and 0.5 0.667.
			for (const auto& key : colors.keys) track.keys.keys.push_back({key.time, key.color.*channel});
			if (!isStraight) EaseInAndOut(track.keys);
		}
	}

	static std::string EyesAsNumbers(std::string text) {
		for (const auto& [value, name] : DescribeEnum(Eyes()).values())
			text = Replace(text, name, std::to_string(value));
		return text;
	}

	static void EaseInAndOut(Curve& curve) {
		for (Curve::Key& key : curve.keys) {
			// Only slopes that are NaN become flat, which slows the value down around the key;
			// slopes with a number stay.
			if (std::isnan(key.slopeIn)) key.slopeIn = 0;
			if (std::isnan(key.slopeOut)) key.slopeOut = 0;
		}
	}

	void ReadEvent(const pugi::xml_node& node, Clip& clip) const {
		ClipEvent event{.operation = node.attribute("call").value()};
		Take(node, "time", event.time);
		Take(node, "number", event.number);
		if (event.operation.empty()) Fail(node, "an event needs the operation that it calls");
		// An event exactly at the end is allowed, and the animator still fires it.
		if (event.time < 0 || event.time > clip.seconds) Fail(node, "the clip does not last until this event");
		// Keeps the events sorted by time, and those at the same time in file order. The animator
		// walks through them by index and searches them by time, so it depends on this.
		clip.events.insert(std::ranges::upper_bound(clip.events, event.time, {}, &ClipEvent::time), std::move(event));
	}

	std::string_view text;
	const std::string& file;
	std::shared_ptr<ClipBook> book = std::make_shared<ClipBook>();
};

// An empty address means no book. A mistake in the file leaves as an exception, not as false.
bool ReadBook(void* value, std::string_view address) {
	*static_cast<std::shared_ptr<const ClipBook>*>(value) = address.empty() ? nullptr
																			: ClipBook::Get(std::string(address));
	return true;
}

std::string WriteBook(const void*) { return {}; }

} // namespace

constinit const TypeDescriptor DescriptorOf<std::shared_ptr<const ClipBook>>::descriptor =
	CustomDescriptor<std::shared_ptr<const ClipBook>>(&ReadBook, &WriteBook, "the address of clips");

std::shared_ptr<const ClipBook> ClipBook::Get(const std::string& address) {
	// Weak pointers let a book go with its last user; until then, everyone who asks for the
	// address shares it.
	static std::unordered_map<std::string, std::weak_ptr<const ClipBook>> known;
	// A new address gets an empty entry, which locks to null just like an expired one.
	if (auto present = known[address].lock()) return present;
	auto book = Read(Catalogue::Read(address, ".clips"), address + ".clips");
	// Stored only once reading has succeeded, so after an exception the next call tries again.
	known[address] = book;
	return book;
}

std::shared_ptr<const ClipBook> ClipBook::Read(std::string_view text, const std::string& fileName) {
	return Reader(text, fileName).Read();
}

// The position, or -1. Among clips of the same name the first one counts.
int ClipBook::FindClip(std::string_view name) const {
	const auto found = std::ranges::find(clips, name, &Clip::name);
	return found == clips.end() ? -1 : static_cast<int>(found - clips.begin());
}

// The position is also the index of the value in each animator, which copies the parameters in
// this order.
int ClipBook::FindParameter(std::string_view name) const {
	const auto found = std::ranges::find(parameters, name, &Parameter::name);
	return found == parameters.end() ? -1 : static_cast<int>(found - parameters.begin());
}

} // namespace velmora
