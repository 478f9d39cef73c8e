#pragma once

#include "clientgui/forms/lookup/MaestrosEnLista.h"
#include "clientgui/forms/widgets/ZComboBox.h"

/// A link field as a combo box with all records of the linked table, or those below the
/// parent that is chosen beside the control or column `objeto`.
class ZBoundFieldComboBox : public ZComboBox, public MaestrosEnLista
{
    Q_OBJECT
public:
    ZBoundFieldComboBox(QWidget* padre, const ZCIdentificadorPrimario& enlace, const ZCIdentificadorPrimario& visible,
                        const ZCMapObjeto* objeto = nullptr);

    /// Shows the record's master.
    void SetFicha(ZCFicha*);
    /// The same as if people had chosen it here; false when it is not in the list.
    bool Elige(ZCFicha& con);
    int GetFila() const { return currentIndex(); }
    void PonFila(int fila) { setCurrentIndex(fila); }
    void showPopup() override;
};
