#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

#include <vector>

namespace Engine {
class Rect;
class Template;
} // namespace Engine

namespace Tovak {

class Page;
class PageNumIndicator;

// Pages that are dragged sideways; the neighbour follows the finger.
class PagesController : public Engine::Component,
                        public Engine::BeginDragHandler,
                        public Engine::DragHandler,
                        public Engine::EndDragHandler
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnLateUpdate() override;

    Page& AddPage(const Engine::Template& pagePrefab);
    void AddPage(Page& page); // that stands there already
    void Init();              // shows the first page
    void Refresh();           // ends whatever moves
    void OnSwitchPage(int index);
    int CurrentPage() const { return currentPageIndex; }

    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;

private:
    Page& At(int index) const { return *pages[static_cast<size_t>(index)]; }
    int Wrapped(int index) const;
    void Settle(int index);
    bool StopAtEnd(int direction);
    void TakeSidePage(int direction);
    void Highlight(int index);

    Engine::Ref<Engine::Rect> content;
    float dragDistanceThressholdChangePage = 200;
    float dragDistanceDeltaThreshold = 100; // of one step to the right
    Engine::Ref<PageNumIndicator> indicator;
    std::vector<Engine::Ref<Page>> pages;

    int currentPageIndex = 0, sidePageIndex = 0;
    int dirTemp = 0;         // where the side page was placed for
    int targetDirection = 0; // 0 on release: back to where it was
    bool isMoving = false, shouldChangePage = false;
    float dragDistance = 0;
    float pageDistance = 0; // of the side page at release
};

} // namespace Tovak
