#pragma once

class QWidget;

/// Selects what stands in a line edit or a spin box, also in one inside a `ZAbstractBrowser`, so that typing replaces
/// it. Other widgets are left alone.
void selectAllText(QWidget* widget);
/// What is typed next is added to it.
void deselectText(QWidget* widget);
