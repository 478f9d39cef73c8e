/*
 * Shows the set bits as a list of names and lets people tick them in a pop-up. The bits in
 * m_estilos are the value and the text is derived from them; they change only when the pop-up is
 * accepted.
 */
#include "basegui/editors/ZCEditBrowserEstilos.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZCListBoxCheck.h"

ZCEditBrowserEstilos::ZCEditBrowserEstilos(QWidget* parent) : ZLineEditBrowser(parent, true)
{
    SetIcono(ZCIconos::Get(ZCIconos::Estilos));
}

void ZCEditBrowserEstilos::setEstilos(uint estilos, const QStringList& nombres, uint ofrecidos)
{
    m_estilos = estilos;
    m_nombres = nombres;
    m_ofrecidos = ofrecidos;
    m_pLineEdit->setText(Descripcion());
    m_pLineEdit->setCursorPosition(0);
}

QString ZCEditBrowserEstilos::Descripcion() const
{
    QStringList puestos;
    // A uint has 32 bits and a shift by 32 is undefined, so further names are passed over. With
    // three names, a value of 5 shows the first and the third.
    for (int i = 0; i < qMin(32, m_nombres.size()); ++i) {
        if (m_estilos & (1u << i))
            puestos.append(m_nombres.at(i));
    }
    return puestos.join(QStringLiteral(", "));
}

void ZCEditBrowserEstilos::onPressBrowser()
{
    auto* popup = new ZCEditorPopup(this);
    auto* lista = new ZCListBoxCheck;
    lista->setFrameShape(QFrame::NoFrame);
    for (int i = 0; i < qMin(32, m_nombres.size()); ++i) {
        // The row takes its bit along, as the two differ: if bits 1 and 3 are offered, they stand
        // in rows 0 and 1.
        if (m_ofrecidos & (1u << i))
            lista->addItem(QIcon(), m_nombres.at(i), m_estilos & (1u << i), i);
    }
    lista->setCurrentRow(0);
    const int filas = qBound(2, lista->count(), 14);
    popup->setEditor(lista);
    popup->SetSizeGripEnabled(true);
    popup->resize(qMax(width(), lista->sizeHintForColumn(0) + 40),
                  filas * qMax(1, lista->sizeHintForRow(0)) + fontMetrics().height() * 3);
    connect(popup, &ZCEditorPopup::accepted, this, [this, lista] {
        // Starts from the bits that are not offered: of 6 with 3 offered, 4 stays, and ticking
        // only bit 0 gives 5.
        uint estilos = m_estilos & ~m_ofrecidos;
        for (int i = 0; i < lista->count(); ++i) {
            if (lista->isChecked(i))
                estilos |= 1u << lista->item(i)->data(Qt::UserRole).toInt();
        }
        if (estilos != m_estilos) {
            m_estilos = estilos;
            PonTextoElegido(Descripcion());
        }
    });
    // Connected after the slot above, which still reads the list inside the pop-up; slots run in
    // the order of connection.
    connect(popup, &ZCEditorPopup::accepted, popup, &QObject::deleteLater);
    connect(popup, &ZCEditorPopup::rejected, popup, &QObject::deleteLater);
    popup->show();
}
