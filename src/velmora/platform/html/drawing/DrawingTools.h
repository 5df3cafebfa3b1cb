#pragma once

namespace velmora::Html {

// Drawing resources of a backend. Their destructors release them.

class RImage {
public:
	virtual ~RImage() = default;
	virtual double width() const = 0;
	virtual double height() const = 0;
};

enum class RDashStyle { Solid, Dash, Dot, DashDot, DashDotDot, Custom };

class RPen {
public:
	virtual ~RPen() = default;
	virtual double width() const = 0;
	virtual void SetWidth(double width) = 0;
	virtual void SetDashStyle(RDashStyle style) = 0;
};

class RBrush {
public:
	virtual ~RBrush() = default;
};

class RGraphicsPath {
public:
	enum class Corner { TopLeft, TopRight, BottomLeft, BottomRight };

	virtual ~RGraphicsPath() = default;
	virtual void Start(double x, double y) = 0;
	virtual void LineTo(double x, double y) = 0;
	// Draws a quarter circle that ends at (x, y).
	virtual void ArcTo(double x, double y, double radius, Corner corner) = 0;
};

} // namespace velmora::Html
