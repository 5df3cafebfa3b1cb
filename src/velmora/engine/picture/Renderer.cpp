/*
 * Turns a painter's sorted quads into one indexed draw call and keeps the texture array that they
 * sample. A frame fits Screen to the window, sends new glyphs, clears, copies the runs into the
 * vertex buffer and draws. The renderer is also the device through which TexturePages and
 * GlyphAtlas upload pixels, so it registers itself whenever it makes a texture and withdraws
 * before it is destroyed. The vertex layout here, PaintVertex and the shader inputs must change
 * together.
 */
#include "velmora/engine/picture/Renderer.h"

#include "velmora/engine/Loop.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Window.h"
#include "velmora/engine/picture/AtlasFile.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/picture/Shader.h"
#include "velmora/engine/text/GlyphAtlas.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>

namespace velmora {

namespace {

// The vertex shader turns a quad's kind into coefficients, so that the fragment shader needs no branches: it takes one
// sample and mixes two colours. `amount` is how far the sample lies within a band of values: for glyphs their interior,
// or their outline alone; for silhouettes the opacity; for greyscale the brightness.
constexpr const char* vertexSource = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 spot;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 kind;
uniform vec4 screen;
out vec3 at;
out vec4 tint;
flat out vec4 channel;
flat out vec4 band;

void main() {
	gl_Position = vec4(position.xy * screen.xy + position.z * screen.zw, 0.0, position.z);
	at = vec3(spot / 65536.0, float(kind.x));
	uint look = kind.y;
	float grey = float((look >> 2u) & 1u);
	float flatness = float((look >> 3u) & 1u);
	float light = float((look >> 4u) & 1u);
	float letter = float((look >> 5u) & 1u);
	float ring = float((look >> 6u) & 1u);
	tint = vec4(color.rgb * color.a, color.a * (1.0 - light));

	float share = float(kind.z) / 255.0;
	float edge = mix(0.5, share, letter);
	float sharpness = exp2(float(kind.w) / 32.0);
	float inner = mix(3.0, 0.5, ring);
	vec4 own = vec4(equal(uvec4(0u, 1u, 2u, 3u), uvec4(look & 3u)));
	channel = mix(mix(vec4(0.0, 0.0, 0.0, 1.0), vec4(0.3, 0.59, 0.11, 0.0), grey), own, letter) * sharpness;
	float whole = max(max(flatness, letter), share);
	band = vec4((edge + inner) * 0.5 * sharpness, (inner - edge) * 0.5 * sharpness + 0.5, max(whole, grey), whole);
})";

// Below the band's centre, amount comes to (value - edge) * sharpness + 0.5, so a glyph is half
// covered exactly at its edge. With edge 0.5 and sharpness 1 this is the value itself, which gives
// plain brightness or opacity. The mix takes band.z for the colour and band.w for alpha, so grey
// replaces the colour but keeps the texel's alpha.
constexpr const char* pixelSource = R"(#version 300 es
precision highp float;
precision mediump sampler2DArray;
uniform sampler2DArray pages;
in vec3 at;
in vec4 tint;
flat in vec4 channel;
flat in vec4 band;
out vec4 color;

void main() {
	// Up to half their size pictures stay sharp without a smaller level.
	vec4 texel = texture(pages, at, -0.5);
	float amount = clamp(band.y - abs(dot(texel, channel) - band.x), 0.0, 1.0);
	color = mix(texel, vec4(amount), band.zzzw) * tint;
})";

// With a buffer bound, OpenGL takes the pointer argument as a byte offset into it.
const void* At(std::size_t offset) { return reinterpret_cast<const void*>(offset); }

} // namespace

Renderer::Renderer(Window& window) : window(window) {
	Device::Current().ReadGraphics();
	program = MakeShader(vertexSource, pixelSource);
	screenUniform = glGetUniformLocation(program, "screen");

	glGenVertexArrays(1, &layout);
	glBindVertexArray(layout);
	glGenBuffers(1, &vertices);
	glGenBuffers(1, &indices);
	glBindBuffer(GL_ARRAY_BUFFER, vertices);
	// The vertex array remembers this index buffer, and each attribute pointer below remembers the
	// vertex buffer bound at its call.
	glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
	constexpr GLsizei stride = sizeof(PaintVertex);
	glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, stride, At(offsetof(PaintVertex, x)));
	// Not normalized: the shader divides by 65536 itself. Pixel 512 is stored as 512 * 64 = 32768
	// and becomes 0.5.
	glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, GL_FALSE, stride, At(offsetof(PaintVertex, u)));
	glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, stride, At(offsetof(PaintVertex, color)));
	// The integer variant keeps the bytes as whole numbers, which the shader's bit tests need.
	glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, stride, At(offsetof(PaintVertex, look)));
	for (unsigned attribute = 0; attribute < 4; ++attribute) glEnableVertexAttribArray(attribute);

	// Comes before FitTexture, which chooses the layer count by the pixels per unit.
	Screen::Fit(window.width(), window.height());
	FitTexture();
}

Renderer::~Renderer() {
	// The loop's systems capture this object and TexturePages points to it, so both are released
	// before the GL objects go.
	disposables.Dispose();
	TexturePages::SetDevice(nullptr);
	glDeleteBuffers(1, &vertices);
	glDeleteBuffers(1, &indices);
	glDeleteVertexArrays(1, &layout);
	glDeleteTextures(1, &texture);
	glDeleteProgram(program);
}

void Renderer::Join(Loop& loop) {
	disposables.Add(loop.Insert(Phase::TimeUpdate, Placement::First(), "Screen", [this] {
		Screen::Fit(window.width(), window.height());
		FitTexture();
	}));
	disposables.Add(
		loop.Insert(Phase::Update, Placement::After("FinishedLoads"), "Pictures", &TexturePages::BringNext));
}

void Renderer::DrawScenes() {
	scenes.Paint(painter);
	Draw(painter);
}

void Renderer::DrawScenesCompletely() {
	// The first painting finds out which pages are in use. Once they are loaded, DrawScenes paints
	// again with them.
	scenes.Paint(painter);
	TexturePages::BringAll();
	DrawScenes();
}

void Renderer::Draw(const Painter& painted) {
	const int width = window.width();
	const int height = window.height();
	Screen::Fit(width, height);
	// UploadArea binds no texture itself, so this must come before the glyphs are sent. They must
	// arrive before the draw call that samples them.
	glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
	GlyphAtlas::SendNew(*this);

	glViewport(0, 0, width, height);
	// Clearing obeys the scissor, which the last frame left on; the bars would otherwise keep old
	// pixels.
	glDisable(GL_SCISSOR_TEST);
	glClearColor(0.106f, 0.071f, 0.22f, 1);
	glClear(GL_COLOR_BUFFER_BIT);
	drawCalls_ = 0;
	const std::size_t quads = SendVertices(painted);
	if (quads == 0) return;

	// Keeps the letterbox bars above and below clear.
	const Vector2 corner = Screen::ToPixels({0, 0});
	// Pixels count from the top but the scissor from the bottom. With height 1000 and the corner
	// at 900, the bar is 100 and 800 rows remain.
	const int bar = height - static_cast<int>(std::lround(corner.y));
	glEnable(GL_SCISSOR_TEST);
	glScissor(0, bar, width, height - 2 * bar);
	glEnable(GL_BLEND);
	// Colours are already multiplied by alpha. A glow has alpha 0, so it only adds light.
	glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
	glUseProgram(program);
	const float scaleX = 2 * Screen::pixelsPerUnit() / static_cast<float>(width);
	const float scaleY = 2 * Screen::pixelsPerUnit() / static_cast<float>(height);
	// Maps screen units to -1..1. At 0.5 pixels per unit and 1000 pixels, scaleX is 0.001; if
	// Screen is 2000 units wide, the offset is -1, so 0 lands at -1 and 2000 at 1.
	glUniform4f(screenUniform, scaleX, scaleY, -scaleX * Screen::width() / 2, -scaleY * Screen::height() / 2);
	glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(quads * 6), GL_UNSIGNED_INT, nullptr);
	drawCalls_ = 1;
}

// Fills the vertex buffer in the painter's sorted order.
std::size_t Renderer::SendVertices(const Painter& painted) {
	const std::size_t quads = painted.quadCount();
	if (quads == 0) return 0;
	// Bound first because the index buffer that FillIndices fills belongs to this layout.
	glBindVertexArray(layout);
	glBindBuffer(GL_ARRAY_BUFFER, vertices);
	FillIndices(quads);
	const auto size = static_cast<GLsizeiptr>(quads * 4 * sizeof(PaintVertex));
	// Fresh storage each frame, so that writing need not wait for the GPU to finish with the
	// previous one.
	glBufferData(GL_ARRAY_BUFFER, size, nullptr, GL_STREAM_DRAW);
	auto* target = static_cast<PaintVertex*>(
		glMapBufferRange(GL_ARRAY_BUFFER, 0, size, GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT));
	if (!target) return 0;
	// The runs must add up to quads * 4 vertices, the size of the mapped range. Copied in this
	// order, they need no sorting on the GPU.
	for (const Painter::Run& run : painted.runs()) {
		const auto first = painted.vertices().begin() + run.first;
		target = std::copy(first, first + run.count, target);
	}
	glUnmapBuffer(GL_ARRAY_BUFFER);
	return quads;
}

void Renderer::FillIndices(std::size_t quads) {
	if (quads <= indexedQuads) return;
	// Room for twice the need, so a slowly growing scene seldom refills: 5000 quads make room for
	// 10000, 100 for 4096.
	indexedQuads = std::max<std::size_t>(quads * 2, 4096);
	std::vector<std::uint32_t> numbers;
	numbers.reserve(indexedQuads * 6);
	// Two triangles share the diagonal of each quad: 0, 1, 2 and 0, 2, 3, then 4, 5, 6 and 4, 6,
	// 7.
	for (std::uint32_t first = 0; first < indexedQuads * 4; first += 4)
		numbers.insert(numbers.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
	glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(numbers.size() * sizeof(numbers[0])), numbers.data(),
		GL_STATIC_DRAW);
}

// A window that has become large gets a larger texture, and its pictures stream in anew. It keeps that one.
void Renderer::FitTexture() {
	constexpr float smallWindow = 0.55f; // pixels per unit
	const int wanted = Screen::pixelsPerUnit() > smallWindow ? TexturePages::LayerCount : TexturePages::SmallLayerCount;
	if (wanted <= layerCount) return;
	layerCount = wanted;
	// Storage from glTexStorage3D cannot be resized, so more layers take a new, empty texture.
	// Pages and glyphs are therefore both requested again, after it exists.
	glDeleteTextures(1, &texture);
	MakeTexture();
	TexturePages::SetDevice(this, layerCount);
	GlyphAtlas::SendAgain();
}

void Renderer::MakeTexture() {
	glGenTextures(1, &texture);
	glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
	glTexStorage3D(GL_TEXTURE_2D_ARRAY, AtlasPage::LevelCount, GL_RGBA8, TexturePages::LayerSide,
		TexturePages::LayerSide, layerCount);
	glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
	glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
	glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
	glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Renderer::Upload(const AtlasPage& page, int layer, int left, int top) {
	glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
	for (int level = 0; level < AtlasPage::LevelCount; ++level) {
		glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, left >> level, top >> level, layer, page.LevelSide(level),
			page.LevelSide(level), 1, GL_RGBA, GL_UNSIGNED_BYTE, page.Level(level));
	}
}

void Renderer::UploadArea(const AtlasPage& page, int layer, int left, int top, int width, int height) {
	// Right and bottom are exclusive. Halving rounds left down and right up, so each level covers
	// every touched texel: 5 to 9 becomes 2 to 5, then 1 to 3.
	int right = left + width;
	int bottom = top + height;
	for (int level = 0; level < AtlasPage::LevelCount; ++level) {
		// Rows in memory are as long as the whole level, not the area. The reset to 0 at the end
		// matters to Upload, whose rows are tightly packed.
		glPixelStorei(GL_UNPACK_ROW_LENGTH, page.LevelSide(level));
		const std::uint8_t* pixels = page.Level(level) +
			(static_cast<std::size_t>(top) * page.LevelSide(level) + left) * 4;
		glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, left, top, layer, right - left, bottom - top, 1, GL_RGBA,
			GL_UNSIGNED_BYTE, pixels);
		left /= 2;
		top /= 2;
		right = (right + 1) / 2;
		bottom = (bottom + 1) / 2;
	}
	glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

} // namespace velmora
