#pragma once

#include "platform/motion/Tween.h"
#include "platform/ui/Layout.h"
#include "platform/ui/controls/ScrollView.h"

#include <string_view>
#include <vector>

namespace Platform {

class Template;

struct CellSize {
    float Width = 0; // at least
    float Height = 0;
    float Share = 0; // its weight when the spare room of its row is shared; 0: it takes none
};

/// The component at the root of a cell's template. Cells are reused, so filling one sets everything anew.
class GridCell : public Component {
public:
    int Index() const { return _index; }

    /// Cells of one type text stand in for each other. Empty: only those of one template do.
    virtual std::string_view TypeText() const { return {}; }
    virtual int DrawPriority() const { return 0; } // higher lies on top

private:
    friend class VirtualGrid;

    int _index = -1;
};

class GridSource {
public:
    virtual int Count() const = 0;
    virtual CellSize SizeOf(int index) const = 0;
    virtual const Template& TemplateOf(int index) const = 0; // kinds and sizes may be mixed
    virtual void Fill(GridCell& cell, int index) = 0;

protected:
    ~GridSource() = default;
};

NAMED_ENUM(GroupAlignment, int, Start, Centre);

/// A scrolling list of which only what is in view has cells. They follow each other along a row as long as they fit.
/// What is selected may have no cell: keep the selection in the page's data.
class VirtualGrid final : public ScrollView {
public:
    Vec2 Spacing{16};
    Insets Padding;
    GroupAlignment Align = GroupAlignment::Start; // of rows that leave room, in both directions

    /// The source must outlive the grid's use: as a rule it is the page itself. Nothing shows before `Rebuild`.
    void Init(GridSource& source) { _source = &source; }

    /// Asks the source anew, and fills the cells in view within the call.
    void Rebuild(bool keepPosition = false);
    void Refresh(); // fills the visible cells again

    const std::vector<GridCell*>& VisibleCells() const { return _visible; } // in order of their indexes
    bool IsVisible(int index) const;
    int IndexAtPosition() const; // the first of the row at the viewport's start; -1 without cells

    /// Brings the row of `index` to the viewport's start, as far as the list reaches.
    void JumpTo(int index, const Motion& motion = {}, std::function<void()> onEnd = {});

    void DragBegan(Vec2 point) override;

    template <class F> void Fields(F& f)
    {
        ScrollView::Fields(f);
        FIELDS(f, Spacing, Padding, Align);
    }

protected:
    void Scrolled() override { ShowCellsInView(); }
    void LateUpdate() override;

private:
    struct MadeCell {
        GridCell* Cell;
        const Template* Origin;
    };

    struct Place {
        Rect Area; // from the content's upper left corner, y down
        float Share = 0;
        float RowEnd = 0;
    };

    Vec2 LeadingPadding() const { return {Padding.Left, Padding.Top}; }
    size_t SourceCount() const;
    void Arrange();
    float ArrangeRow(float start); // gives the row's end
    void ShowCellsInView();
    void Show(int index);
    GridCell& TakeCell(const Template& origin);
    void PutInPlace(GridCell& cell) const;
    static void PutAway(GridCell& cell);
    void PutAwayOutside(int first, int end);
    void SortForDrawing();

    GridSource* _source = nullptr;
    size_t _count = 0;
    std::vector<Place> _places;
    Vec2 _arrangedFor{0}; // the viewport's size
    Vec2 _contentSize{0};
    std::vector<MadeCell> _made;
    std::vector<GridCell*> _visible;
    TweenSlot _jump;
};

} // namespace Platform
