/*
 * Writes and reads a list of A/B tests as a binary stream of one fixed shape: a preamble, the
 * array with a reference to each element, the elements themselves and an end mark. Writer and
 * reader build the constant stretches with the same functions, so the reader compares bytes where
 * a general one would interpret them. Changing a constant or one of those functions therefore
 * makes data stored earlier unreadable.
 */
#include "platform/experiments/defaults/Nrbf.h"

#include "base/Exception.h"

#include <map>

namespace Velmora::Experiments::Nrbf {

namespace {

enum RecordType : char {
	SerializedStreamHeader = 0,
	ClassWithId = 1,
	ClassWithMembersAndTypes = 5,
	BinaryObjectString = 6,
	BinaryArray = 7,
	MemberReference = 9,
	ObjectNull = 10,
	MessageEnd = 11,
	BinaryLibrary = 12,
};
enum BinaryType : char { Primitive = 0, String = 1, Class = 4 };
enum PrimitiveType : char { Boolean = 1, Int32 = 8 };
constexpr char SingleDimension = 0;

constexpr std::string_view LibraryName = "Velmora.Platform, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
constexpr std::string_view ClassName = "Velmora.Platform.ABTestTest";
constexpr std::string_view MemberNames[] = {"name", "group", "version", "state", "isSegxpExperiment"};
// Ids are unique within a stream. Elements count up from the last of these and strings follow
// them: with two tests, the elements are 3 and 4 and the strings start at 5.
constexpr std::int32_t ArrayId = 1;
constexpr std::int32_t LibraryId = 2;
constexpr std::int32_t FirstElementId = 3;

// Little-endian.
std::string Number(std::int32_t value) {
	std::string bytes;
	for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(value >> shift);
	return bytes;
}

// After its length as a varint.
std::string Text(std::string_view text) {
	std::string bytes;
	std::size_t length = text.size();
	// Seven bits at a time, lowest first, with the high bit set while more follow: a length of 200
	// becomes C8 01.
	for (; length >= 0x80; length >>= 7) bytes += static_cast<char>(length | 0x80);
	return bytes + static_cast<char>(length) + std::string(text);
}

// The stretches that are the same in every stream: the writer writes them, the reader expects them.

std::string Header(std::int32_t rootId, std::int32_t headerId) {
	return char{SerializedStreamHeader} + Number(rootId) + Number(headerId) + Number(1) + Number(0);
}

std::string UpToArrayLength() {
	return Header(ArrayId, -1) + char{BinaryLibrary} + Number(LibraryId) + Text(LibraryName) + char{BinaryArray} +
		Number(ArrayId) + SingleDimension + Number(1);
}

std::string ElementType() { return char{Class} + Text(ClassName) + Number(LibraryId); }

std::string ClassDescription() {
	std::string bytes = Text(ClassName) + Number(std::size(MemberNames));
	for (const std::string_view name : MemberNames) bytes += Text(name);
	// One kind for each entry of MemberNames, in that order; the next line then gives the exact
	// type of each Primitive among them, here version and isSegxpExperiment.
	bytes += {String, String, Primitive, String, Primitive};
	bytes += {Int32, Boolean};
	return bytes + Number(LibraryId);
}

// The first element describes the class; the others refer to it.
std::string ElementStart(std::int32_t index) {
	const std::string id = Number(FirstElementId + index);
	return index == 0 ? char{ClassWithMembersAndTypes} + id + ClassDescription()
					  : char{ClassWithId} + id + Number(FirstElementId);
}

std::string ElementReference(std::int32_t index) { return char{MemberReference} + Number(FirstElementId + index); }

class Reader {
public:
	explicit Reader(std::string_view bytes) : rest(bytes) {}

	std::vector<ABTestTest> ReadTests() {
		Expect(UpToArrayLength());
		const std::int32_t count = ReadNumber();
		if (count < 0) Fail();
		Expect(ElementType());
		// Each reference takes five bytes from the input, so a count that is larger than the data
		// can hold fails here, before a test is built.
		for (std::int32_t index = 0; index < count; ++index) Expect(ElementReference(index));
		std::vector<ABTestTest> tests;
		for (std::int32_t index = 0; index < count; ++index) {
			Expect(ElementStart(index));
			// The braces matter: they guarantee evaluation from left to right, which is the order
			// of the fields in the stream. Arguments of an ordinary call have no such order.
			tests.push_back({ReadString(), ReadString(), ReadNumber(), ReadString(), ReadByte() != 0});
		}
		Expect(std::string(1, MessageEnd));
		return tests;
	}

private:
	[[noreturn]] static void Fail() { throw FormatException("These bytes are no array of A/B tests."); }

	std::string_view Take(std::size_t count) {
		if (count > rest.size()) Fail();
		// The exchange moves rest past the piece and returns the old view, whose first count bytes
		// are the result.
		return std::exchange(rest, rest.substr(count)).substr(0, count);
	}
	void Expect(std::string_view bytes) {
		if (Take(bytes.size()) != bytes) Fail();
	}
	std::uint8_t ReadByte() { return static_cast<std::uint8_t>(Take(1).front()); }

	std::int32_t ReadNumber() {
		std::uint32_t value = 0;
		// Shifted as unsigned, since the top byte of a negative number would not fit a signed one.
		for (int shift = 0; shift < 32; shift += 8) value |= std::uint32_t{ReadByte()} << shift;
		return static_cast<std::int32_t>(value);
	}

	// Undoes the length written by Text: C8 01 gives 72 + 1 * 128 = 200. A fifth byte that still
	// announces another one is refused.
	std::size_t ReadLength() {
		std::size_t length = 0;
		for (int shift = 0; shift < 32; shift += 7) {
			const std::uint8_t byte = ReadByte();
			length |= std::size_t{byte & 0x7Fu} << shift;
			if (byte < 0x80) return length;
		}
		Fail();
	}

	// Null, written out, or the same as an earlier one.
	std::string ReadString() {
		const std::uint8_t type = ReadByte();
		// Null and empty text become the same here; Serialize writes both as an empty string
		// object.
		if (type == ObjectNull) return {};
		const std::int32_t id = ReadNumber();
		if (type == BinaryObjectString)
			stringsById[id] = Take(ReadLength());
		else if (type != MemberReference || !stringsById.contains(id))
			Fail();
		return std::string(stringsById[id]);
	}

	std::string_view rest;
	// These are views into the input, which must outlive the reader; ReadString returns copies.
	std::map<std::int32_t, std::string_view> stringsById;
};

} // namespace

std::string Serialize(const std::vector<ABTestTest>& tests) {
	const auto count = static_cast<std::int32_t>(tests.size());
	std::string bytes = UpToArrayLength() + Number(count) + ElementType();
	for (std::int32_t index = 0; index < count; ++index) bytes += ElementReference(index);
	std::int32_t nextId = FirstElementId + count;
	const auto writeString = [&](const std::string& text) {
		bytes += char{BinaryObjectString} + Number(nextId++) + Text(text);
	};
	for (std::int32_t index = 0; const ABTestTest& test : tests) {
		bytes += ElementStart(index++);
		writeString(test.name);
		writeString(test.group);
		bytes += Number(test.version);
		writeString(test.state);
		bytes += static_cast<char>(test.isSegxpExperiment);
	}
	return bytes + char{MessageEnd};
}

std::vector<ABTestTest> Deserialize(std::string_view bytes) {
	// Serialize never writes this start, as its root is the array even when there are no tests.
	if (bytes.starts_with(Header(0, 0))) return {}; // there is no root object
	return Reader(bytes).ReadTests();
}

} // namespace Velmora::Experiments::Nrbf
