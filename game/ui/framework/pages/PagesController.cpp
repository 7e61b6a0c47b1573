#include "game/ui/framework/pages/PagesController.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "game/ui/framework/pages/Page.h"
#include "game/ui/framework/pages/PageNumIndicator.h"

#include <cmath>

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<PagesController> registration("PagesController");

int SignOf(float value)
{
    return (value > 0) - (value < 0);
}

} // namespace

void PagesController::Describe(Fields& fields)
{
    fields("content", content)("dragDistanceThressholdChangePage", dragDistanceThressholdChangePage);
    fields("dragDistanceDeltaThreshold", dragDistanceDeltaThreshold);
}

void PagesController::OnCreated()
{
    indicator = FindInChildren<PageNumIndicator>();
}

// A page change after a release: ten frames, whatever their length.
void PagesController::OnLateUpdate()
{
    if (!isMoving)
        return;
    Page &current = At(currentPageIndex), &side = At(sidePageIndex);
    if (targetDirection != 0) {
        for (Page* page : {&current, &side}) {
            page->Show(true);
            page->Move(-0.1f * pageDistance);
        }
        if (std::abs(side.X()) > 0.1f)
            return;
        if (indicator)
            indicator->OnPageCentered(currentPageIndex, sidePageIndex);
    }
    Settle(targetDirection != 0 ? sidePageIndex : currentPageIndex);
}

Page& PagesController::AddPage(const Template& pagePrefab)
{
    SceneObject& object = pagePrefab.Instantiate(&content->Object());
    object.Find<Rect>()->SetAnchor(Anchor::Fill);
    object.Find<Rect>()->FillParent();
    Page* page = object.Find<Page>();
    if (!page)
        page = &object.AddComponent<Page>();
    AddPage(*page);
    return *page;
}

void PagesController::AddPage(Page& page)
{
    pages.push_back(page);
    if (indicator)
        indicator->OnPageAdded();
}

void PagesController::Init()
{
    if (pages.empty())
        return;
    Settle(0);
    if (indicator)
        indicator->Init(*this);
    Highlight(0);
}

void PagesController::Refresh()
{
    if (pages.empty())
        return;
    Settle(currentPageIndex);
    Highlight(currentPageIndex);
}

void PagesController::OnSwitchPage(int index)
{
    if (isMoving || index == currentPageIndex)
        return;
    if (indicator)
        indicator->OnPageCentered(currentPageIndex, index);
    Settle(index);
}

void PagesController::OnBeginDrag(PointerEvent&)
{
    Log::Info("Begin drag!");
    if (isMoving)
        return;
    dragDistance = 0;
    targetDirection = dirTemp = 0;
    sidePageIndex = currentPageIndex;
    shouldChangePage = false;
}

void PagesController::OnDrag(PointerEvent& event)
{
    if (isMoving || pages.size() < 2)
        return;
    const float pageSize = content->Size().x;
    const float moved = event.delta.x / content->FindCanvas()->ScaleFactor();
    const float dx = std::min(moved, dragDistanceDeltaThreshold);
    shouldChangePage = true;
    dragDistance += dx;
    if (std::abs(dragDistance) >= pageSize) {
        At(sidePageIndex).SetX(0);
        if (dirTemp != 0)
            At(currentPageIndex).PlaceBeside(At(sidePageIndex), dirTemp);
        dragDistance = std::clamp(dragDistance, -pageSize, pageSize);
        return;
    }
    targetDirection = SignOf(dragDistance);
    if (StopAtEnd(targetDirection))
        return;
    sidePageIndex = Wrapped(currentPageIndex - targetDirection);
    if (targetDirection != dirTemp)
        TakeSidePage(targetDirection);
    Highlight(std::abs(dragDistance) >= pageSize / 2 ? sidePageIndex : currentPageIndex);
    At(currentPageIndex).Move(dx);
    if (sidePageIndex != currentPageIndex)
        At(sidePageIndex).Move(dx);
}

void PagesController::OnEndDrag(PointerEvent& event)
{
    if (isMoving || !shouldChangePage)
        return;
    isMoving = true;
    pageDistance = At(sidePageIndex).X();
    if (event.isCancelled || std::abs(dragDistance) < dragDistanceThressholdChangePage)
        targetDirection = 0;
}

int PagesController::Wrapped(int index) const
{
    const int count = static_cast<int>(pages.size());
    return (index % count + count) % count;
}

// Shows this page alone. A finger that still drags begins anew from here.
void PagesController::Settle(int index)
{
    for (const Ref<Page>& page : pages) {
        page->Show(page == pages[static_cast<size_t>(index)]);
        page->SetX(0);
    }
    currentPageIndex = sidePageIndex = index;
    dragDistance = 0;
    targetDirection = dirTemp = 0;
    isMoving = shouldChangePage = false;
}

// There is nothing before the first page and behind the last.
bool PagesController::StopAtEnd(int direction)
{
    const int last = static_cast<int>(pages.size()) - 1;
    const bool isFirst = currentPageIndex == 0 && direction > 0;
    const bool isLast = currentPageIndex == last && direction <= 0;
    if (!isFirst && !isLast)
        return false;
    At(currentPageIndex).SetX(0);
    At(isFirst ? 1 : last - 1).PlaceBeside(At(currentPageIndex), isFirst ? 1 : -1);
    dragDistance = 0;
    shouldChangePage = false;
    return true;
}

void PagesController::TakeSidePage(int direction)
{
    dirTemp = direction;
    const int other = Wrapped(currentPageIndex + direction);
    if (other != currentPageIndex)
        At(other).Show(false);
    if (sidePageIndex == currentPageIndex)
        return;
    At(sidePageIndex).PlaceBeside(At(currentPageIndex), direction > 0 ? -1 : 1);
    At(sidePageIndex).Show(true);
}

void PagesController::Highlight(int index)
{
    if (indicator)
        indicator->SetActiveIndicator(index);
}

} // namespace Tovak
