#pragma once

#include "platform/ui/UiGraphic.h"
#include "platform/ui/text/Font.h"
#include "platform/ui/text/TextLayout.h"
#include "platform/ui/text/TextStyle.h"

#include <string>
#include <string_view>

namespace Platform {

/// A text in a rect. Its measures are in canvas units, the same at every window size, and always up to date.
/// Tags: <color=#RRGGBB>, <color=#RRGGBBAA>, <size=n> and their ends. A backslash and an n break the line.
/// With tags off, all shows as written.
class Label final : public UiGraphic {
public:
    Label();

    Alignment Align = Alignment::Centre;
    bool Wrap = false;
    float SmallestSize = 0; // above 0: a text that is too wide shrinks down to this before it wraps

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);
    float Size() const { return _size; }
    void SetSize(float size);
    void SetFont(Font* font); // none: the game's main font
    void SetTags(bool on); // off for what players type
    void SetStyle(const TextStyle& style) { _style = style; }

    float PreferredWidth() const; // without wrapping or shrinking
    float PreferredHeight() const; // at the rect's present width, like the number of lines
    int LineCount() const;

    float PreferredLength(UiAxis axis, float width) const override;
    bool CanNarrow() const override { return Wrap || SmallestSize > 0; }
    void Draw(UiBatch& batch, const Rect& area) const override;

    template <class F> void Fields(F& f)
    {
        UiGraphic::Fields(f);
        f("Text", _text);
        f("Font", _font);
        f("Bold", _isBold);
        f("Size", _size);
        FIELDS(f, SmallestSize, Align, Wrap);
        f("Tags", _hasTags);
        f("Style", _style);
    }

private:
    const TextLayout& Shaped() const;
    const TextLayout& FittedTo(float width) const;

    std::string _text;
    AssetLink<Font> _font;
    bool _isBold = false;
    float _size = 36;
    bool _hasTags = true;
    TextStyle _style;

    mutable TextLayout _layout;
    mutable bool _isShaped = false;
};

} // namespace Platform
