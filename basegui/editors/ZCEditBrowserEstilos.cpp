#include "basegui/editors/ZCEditBrowserEstilos.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZCListBoxCheck.h"

ZCEditBrowserEstilos::ZCEditBrowserEstilos(QWidget* pParent) : ZLineEditBrowser(pParent, true)
{
    SetIcono(ZCIconos::Get(ZCIconos::Estilos));
}

void ZCEditBrowserEstilos::setEstilos(uint uEstilos, const QStringList& aszNombres, uint uOfrecidos)
{
    m_uEstilos = uEstilos;
    m_aszNombres = aszNombres;
    m_uOfrecidos = uOfrecidos;
    m_pLineEdit->setText(Descripcion());
    m_pLineEdit->setCursorPosition(0);
}

QString ZCEditBrowserEstilos::Descripcion() const
{
    QStringList aszPuestos;
    for (int i = 0; i < qMin(32, m_aszNombres.size()); ++i) {
        if (m_uEstilos & (1u << i))
            aszPuestos.append(m_aszNombres.at(i));
    }
    return aszPuestos.join(QStringLiteral(", "));
}

void ZCEditBrowserEstilos::onPressBrowser()
{
    auto* pPopup = new ZCEditorPopup(this);
    auto* pLista = new ZCListBoxCheck;
    pLista->setFrameShape(QFrame::NoFrame);
    for (int i = 0; i < qMin(32, m_aszNombres.size()); ++i) {
        if (m_uOfrecidos & (1u << i))
            pLista->addItem(QIcon(), m_aszNombres.at(i), m_uEstilos & (1u << i), i);
    }
    pLista->setCurrentRow(0);
    const int nFilas = qBound(2, pLista->count(), 14);
    pPopup->setEditor(pLista);
    pPopup->SetSizeGripEnabled(true);
    pPopup->resize(qMax(width(), pLista->sizeHintForColumn(0) + 40),
                   nFilas * qMax(1, pLista->sizeHintForRow(0)) + fontMetrics().height() * 3);
    connect(pPopup, &ZCEditorPopup::accepted, this, [this, pLista] {
        uint uEstilos = m_uEstilos & ~m_uOfrecidos;
        for (int i = 0; i < pLista->count(); ++i) {
            if (pLista->isChecked(i))
                uEstilos |= 1u << pLista->item(i)->data(Qt::UserRole).toInt();
        }
        if (uEstilos != m_uEstilos) {
            m_uEstilos = uEstilos;
            PonTextoElegido(Descripcion());
        }
    });
    connect(pPopup, &ZCEditorPopup::accepted, pPopup, &QObject::deleteLater);
    connect(pPopup, &ZCEditorPopup::rejected, pPopup, &QObject::deleteLater);
    pPopup->show();
}
