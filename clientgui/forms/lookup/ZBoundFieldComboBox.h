#pragma once

#include "clientgui/forms/lookup/MaestrosEnLista.h"
#include "clientgui/forms/widgets/ZComboBox.h"

/// A link field as a combo box with all records of the linked table, or those below the
/// parent that is chosen beside the control or column `objeto`.
class ZBoundFieldComboBox : public ZComboBox
{
    Q_OBJECT
public:
    ZBoundFieldComboBox(QWidget* padre, const ZCIdentificadorPrimario& enlace, const ZCIdentificadorPrimario& visible,
                        const ZCMapObjeto* objeto = nullptr);

    /// Shows the record's master.
    void SetFicha(ZCFicha*);
    /// The same as if people had chosen it here; false when it is not in the list.
    bool Elige(ZCFicha& con);
    /// Gives the record the one in a row; -1 clears the link.
    void GetFicha(ZCFicha*, int fila);
    int GetFila() const { return currentIndex(); }
    void PonFila(int fila) { setCurrentIndex(fila); }
    /// The record in that row, 0 for none. It stays when others have deleted it, and it has no row any more.
    unsigned int GetElegida() const { return m_elegida; }
    const ZCIdentificadorPrimario& GetEnlace() const { return m_enlace; }
    void showPopup() override;

private:
    ZCIdentificadorPrimario m_enlace, m_visible;
    const ZCMapObjeto* m_objeto;
    QByteArray m_padre;                       ///< below which the records are
    std::shared_ptr<ZCListProModel> m_modelo; ///< since the first record
    unsigned int m_elegida = 0;
};
