#pragma once

class QAbstractItemView;
class QModelIndex;

/// Selects a row alone, makes it current and brings it into sight. QAbstractItemView::setCurrentIndex does what a click
/// with the keys would do that are held just now: after Ctrl+V it adds the row to the selection, or takes it out.
void EligeFila(QAbstractItemView*, const QModelIndex&);
