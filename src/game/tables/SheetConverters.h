#pragma once

namespace velmora {
struct TypeDescriptor;
}

namespace critters {

// Converters for data from spreadsheets, in which most cells are texts. A record selects the converter of a member:
//     m("XpMultiplier", xpMultiplier).Through(StringToFloat)
// Each one also accepts plain JSON numbers, and writes texts.

extern const TypeDescriptor Enabled;              // bool: true for "yes"
extern const TypeDescriptor StringToByte;         // std::uint8_t
extern const TypeDescriptor StringToInt;          // std::int32_t; 0 if it is not an integer
extern const TypeDescriptor StringToFloat;        // float
extern const TypeDescriptor StringToRarityInt; // Array<std::int32_t> as "5|10|20"; throws if a part is not a number
extern const TypeDescriptor StringToIntArray; // Array<std::int32_t> as "1, 2, 3"
extern const TypeDescriptor StringToFloatArray; // Array<float> as a JSON array of texts
extern const TypeDescriptor StringToStringArray; // Array<std::string> in lower case, as "fire,water"

// Lists of numbers in a text, as a JSON array or separated by commas or line breaks. Written as a JSON array.
extern const TypeDescriptor MultiUintArray;
extern const TypeDescriptor MultiUlongArray;
extern const TypeDescriptor MultiLongArray;
extern const TypeDescriptor MultiUshortArray;
extern const TypeDescriptor MultiFloatArray;

} // namespace critters
