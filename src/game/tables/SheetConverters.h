#pragma once

struct TypeDescriptor;

// Balance data comes from sheets whose cells are often texts. A record's member names the form of its cell:
//     m("XpMultiplier", xpMultiplier).Through(StringToFloat)
// Each reads a plain JSON number as well and writes the text of its cell.

extern const TypeDescriptor Enabled;              // bool: "yes" or anything else
extern const TypeDescriptor StringToByte;         // std::uint8_t
extern const TypeDescriptor StringToInt;          // std::int32_t; 0 when it is no whole number
extern const TypeDescriptor StringToFloat;        // float
extern const TypeDescriptor StringToRarityInt; // Array<std::int32_t> as "5|10|20"; a part that is no number is an error
extern const TypeDescriptor StringToIntArray; // Array<std::int32_t> as "1, 2, 3"
extern const TypeDescriptor StringToFloatArray; // Array<float> as a JSON array of texts
extern const TypeDescriptor StringToStringArray; // Array<std::string> in lower case, as "fire,water"

// Lists of numbers as a JSON array inside the text, or joined by commas or line ends; written as a JSON array.
extern const TypeDescriptor MultiUintArray;
extern const TypeDescriptor MultiUlongArray;
extern const TypeDescriptor MultiLongArray;
extern const TypeDescriptor MultiUshortArray;
extern const TypeDescriptor MultiFloatArray;
