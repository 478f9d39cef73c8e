#pragma once

class QWidget;

/// A field may be empty: Delete takes back what is chosen in a combo box or list of values for it, and in a list also
/// the click with Ctrl that takes its mark away.
void PuedeQuedarSinElegir(QWidget* lista);
