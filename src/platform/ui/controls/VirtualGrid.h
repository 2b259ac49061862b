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
    int RepeatIndex() const { return _repeat; } // which round of a looping grid; below 0 before the first

    /// Cells of one type text stand in for each other. Empty: only those of one template do.
    virtual std::string_view TypeText() const { return {}; }
    virtual int DrawPriority() const { return 0; } // higher lies on top

private:
    friend class VirtualGrid;

    int _index = -1;
    int _repeat = 0;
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
    GroupAlignment RestsAt = GroupAlignment::Start; // where in the viewport a jump or a snap brings its row
    bool Loop = false; // the first row follows the last, so one index may have several cells
    bool Snap = false; // after a drag or a turn of the wheel it comes to rest on a row

    Handlers<> DragStarted;
    Handlers<int> Snapped; // with the index that it rests on; not after a `JumpTo`

    /// The source must outlive the grid's use: as a rule it is the page itself. Nothing shows before `Rebuild`.
    void Init(GridSource& source) { _source = &source; }

    /// Asks the source anew, and fills the cells in view within the call.
    void Rebuild(bool keepPosition = false);
    void Refresh(); // fills the visible cells again

    const std::vector<GridCell*>& VisibleCells() const { return _visible; } // from the start on
    bool IsVisible(int index) const;
    int IndexAtPosition() const; // the first of the row at the viewport's start; -1 without cells

    /// How far a cell's middle lies beyond the viewport's: to the right, or below.
    float FromMiddle(const GridCell& cell) const;

    /// Brings the row of `index` to where it rests, as far as the list reaches; in a loop by the shorter way.
    void JumpTo(int index, const Motion& motion = {}, std::function<void()> onEnd = {});

    void DragBegan(Vec2 point) override;
    void DragEnded() override;
    void WheelTurned(float notches) override;

    template <class F> void Fields(F& f)
    {
        ScrollView::Fields(f);
        FIELDS(f, Spacing, Padding, Align, RestsAt, Loop, Snap);
    }

protected:
    float Confined(float offset) const override { return _period > 0 ? offset : ScrollView::Confined(offset); }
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

    // A slot counts cells on through all rounds of a loop. Without a loop it is the index.
    int SlotOf(const GridCell& cell) const { return cell._repeat * static_cast<int>(_count) + cell._index; }
    int IndexOf(int slot) const;
    int RepeatOf(int slot) const { return (slot - IndexOf(slot)) / static_cast<int>(_count); }
    Rect AreaOf(int slot) const;
    template <class RowEdge> int FirstSlotBeyond(float offset, RowEdge edgeOf) const;
    int FirstSlotInViewAt(float offset) const;
    float RestingOffsetOf(int slot) const;
    int NearestSlotTo(float offset) const;
    void ScrollTo(float offset, const Motion& motion, std::function<void()> onEnd);
    void SnapTo(int slot);

    void ShowCellsInView();
    void Show(int slot);
    GridCell& TakeCell(const Template& origin);
    void PutInPlace(GridCell& cell) const;
    static void PutAway(GridCell& cell);
    template <class HasLeft> void PutAwayIf(HasLeft hasLeft);
    void SortForDrawing();

    GridSource* _source = nullptr;
    size_t _count = 0;
    std::vector<Place> _places;
    float _period = 0; // the length of one round; 0: it doesn't loop
    Vec2 _arrangedFor{0}; // the viewport's size
    Vec2 _contentSize{0};
    std::vector<MadeCell> _made;
    std::vector<GridCell*> _visible;
    TweenSlot _jump;
};

} // namespace Platform
