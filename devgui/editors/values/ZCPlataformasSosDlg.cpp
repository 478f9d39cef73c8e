/*
 * Lets a platform, a group or a system be chosen from a tree. SetPlatformSOSelect belongs before
 * the dialog is run; GetPlatformSOSelect then reads the selection and falls back on the given code
 * when no row is selected.
 */
#include "devgui/editors/values/ZCPlataformasSosDlg.h"

#include "basegui/models/ZCTreeView.h"
#include "devgui/editors/values/ZCPlataformasSosModel.h"

#include <QVBoxLayout>

ZCPlataformasSosDlg::ZCPlataformasSosDlg(QWidget* parent)
    : ZCDialog(tr("Plataformas y sistemas operativos"), parent, QStringLiteral("DlgPSOS"),
               Qt::Dialog | Qt::WindowTitleHint),
      m_modelo(new ZCPlataformasSosModel(true, this)), m_arbol(new ZCTreeView)
{
    m_arbol->setModel(m_modelo);
    m_arbol->setHeaderHidden(true);
    // Depth 0 opens the top row, so that the platforms below it are seen at once.
    m_arbol->expandToDepth(0);
    AseguraMainLayout()->addWidget(m_arbol);
    AddBotonesAceptarCancelar();
    LoadSettings();
    setFocusProxy(m_arbol);
    m_arbol->setFocus();
}

void ZCPlataformasSosDlg::SetPlatformSOSelect(ZSysInfo::ePlatformSO so)
{
    m_dada = so;
    // Invalid when no row has this code; m_dada then remains the answer while nothing is selected.
    const QModelIndex index = m_modelo->GetIndexPlatformSO(so);
    m_arbol->scrollTo(index);
    m_arbol->selectionModel()->setCurrentIndex(index, QItemSelectionModel::SelectCurrent);
}

ZSysInfo::ePlatformSO ZCPlataformasSosDlg::GetPlatformSOSelect() const
{
    // The view makes its first row current by itself when the keyboard comes.
    const QModelIndexList elegidas = m_arbol->selectionModel()->selectedIndexes();
    return elegidas.isEmpty() ? m_dada : m_modelo->GetPlatformSO(elegidas.first());
}

#include "moc_ZCPlataformasSosDlg.cpp"
