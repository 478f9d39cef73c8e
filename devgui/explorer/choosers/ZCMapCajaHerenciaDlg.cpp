/*
 * Lets the user pick a row of the inheritance tree and keeps the box and the folder that it stands
 * for. The constructors differ in how they set up the model and then share Init(). A choice comes
 * from activating a row or from accept(), and both pass through SetInfoSelect() before the dialog
 * closes.
 */
#include "devgui/explorer/choosers/ZCMapCajaHerenciaDlg.h"

#include "core/model/ZCMapCaja.h"
#include "devgui/explorer/choosers/ZCMapCajaHerenciaModel.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/pickers/PieDialogo.h"

#include <QTreeView>

ZCMapCajaHerenciaDlg::ZCMapCajaHerenciaDlg(const ZCMapCaja* caja, bool soloDirectas, bool conCarpetas, QWidget* parent)
    : DialogoArbol(parent), m_modelo(new ZCMapCajaHerenciaModel(caja, soloDirectas, conCarpetas, this))
{
    Init(caja);
}

ZCMapCajaHerenciaDlg::ZCMapCajaHerenciaDlg(int modo, const ZCMapCaja* caja, QWidget* parent)
    : DialogoArbol(parent), m_modelo(new ZCMapCajaHerenciaModel(caja, true, true, this))
{
    // Has to come before Init(), because Reinit() fills the first level according to the mode.
    m_modelo->SetModo(modo);
    Init(caja);
}

void ZCMapCajaHerenciaDlg::Init(const ZCMapCaja* caja)
{
    setWindowIcon(GetIconoCaja(caja));
    setWindowTitle(caja->GetNombre());
    m_arbol->setIconSize(QSize(32, 32));
    m_arbol->setHeaderHidden(true);
    m_modelo->Reinit();
    m_arbol->setModel(m_modelo);
    connect(m_arbol, &QTreeView::activated, this, &ZCMapCajaHerenciaDlg::OnItemSelected);
    m_arbol->expand(m_modelo->index(0, 0));
    AceptaLoMarcado(m_aceptar, m_arbol, [this](const QModelIndex& fila) { return m_modelo->GetCajaAt(fila); });
    resize(sizeHint() * 5 / 4);
}

void ZCMapCajaHerenciaDlg::SetInfoSelect(const QModelIndex& index)
{
    m_caja = m_modelo->GetCajaAt(index);
    m_carpeta = m_modelo->GetCarpetaAt(index);
}

void ZCMapCajaHerenciaDlg::OnItemSelected(const QModelIndex& index)
{
    if (!index.isValid())
        return;
    SetInfoSelect(index);
    // The base is called directly, as the own accept() would replace this row by what GetElegida()
    // returns.
    QDialog::accept();
}

void ZCMapCajaHerenciaDlg::accept()
{
    SetInfoSelect(GetElegida());
    QDialog::accept();
}

#include "moc_ZCMapCajaHerenciaDlg.cpp"
