/*
 * Lets the user pick a link of a table on the left and, on the right, a view to show the records
 * it leads to. The constructor fills the links according to the mode and selects the first; each
 * change of link makes OnEnlaceChanged list the views of the table at its other end. Both lists
 * keep the object's pointer in the row, and GetEnlace and GetVista read the choice back from the
 * current rows. Aceptar is enabled only while a view is selected.
 */
#include "clientgui/runner/dialogs/ZCNaveganteDlg.h"

#include "clientgui/runner/Vistas.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QDialogButtonBox>
#include <QHBoxLayout>
#include <QPushButton>
#include <QTreeWidget>
#include <QVBoxLayout>

// Takes a null row, as currentItem() returns one when nothing is selected.
static const ZCMapObjeto* ObjetoDe(const QTreeWidgetItem* fila)
{
    return fila ? fila->data(0, Qt::UserRole).value<const ZCMapObjeto*>() : nullptr;
}

// Giving lista as parent appends the row and makes the tree its owner. The object is merely
// pointed to and has to outlive the row.
static void AddFila(QTreeWidget* lista, const ZCMapObjeto* objeto)
{
    auto* fila = new QTreeWidgetItem(lista, {objeto->GetNombre()});
    fila->setIcon(0, GetGestorRecursos()->GetIcono(objeto->GetTipo()));
    fila->setData(0, Qt::UserRole, QVariant::fromValue(objeto));
}

// Pointer fields of other kinds are not offered. A table with none of these four gets an empty
// list in the masters mode.
static bool LlevaAMaestro(const ZCMapObjeto* campo)
{
    switch (GetTipoCampoPuntero(campo)) {
    case cpMaestro:
    case cpIndirectoReal:
    case cpIndirectoVirtual:
    case cpMaestroExtension: return true;
    default: return false;
    }
}

ZCNaveganteDlg::ZCNaveganteDlg(int modo, const ZCMapCaja* caja, const ZCMapObjeto* tabla, QWidget* padre)
    : QDialog(padre), m_modo(modo), m_caja(caja), m_enlaces(new QTreeWidget), m_vistas(new QTreeWidget)
{
    // modo indexes this array and iconos below, so both follow the order of EModo and modo has to
    // be 0 to 2. PluralesDeUno, 1, gives "plurales de uno" and puts the singular name of the table
    // in the title.
    const QString que[] = {tr("maestros"), tr("plurales de uno"), tr("plurales de todos")};
    setWindowTitle(tr("Navegante %1: %2")
                       .arg(que[modo], modo == PluralesDeUno ? GetNombreSingularTabla(tabla).GetCurrentString(true)
                                                             : tabla->GetNombre()));
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    const ZCGestorRecursos::EIdIcono iconos[] = {ZCGestorRecursos::tl_navegarmaestros,
                                                 ZCGestorRecursos::tl_navegarhistoricosuno,
                                                 ZCGestorRecursos::tl_navegarhistoricostodos};
    setWindowIcon(GetGestorRecursos()->GetIcono(iconos[modo]));

    const EMITipoMapObjeto tipo = modo == Maestros ? moCampo : moHistorico;
    QString plural;
    ZCMapObjeto::GetMapInfoNombrePlural(tipo, plural);
    m_enlaces->setHeaderLabel(plural);
    m_vistas->setHeaderLabel(tr("Objetos visuales"));
    for (QTreeWidget* lista : {m_enlaces, m_vistas})
        lista->setRootIsDecorated(false);
    if (modo == Maestros) {
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
            if (LlevaAMaestro(campo))
                AddFila(m_enlaces, campo);
        }
    } else {
        const QList<ZCMapObjeto*> plurales = GetObjetosPorID(tabla, moHistorico);
        for (const ZCMapObjeto* enlace : plurales)
            AddFila(m_enlaces, enlace);
    }

    auto* botones = new QDialogButtonBox;
    m_aceptar = botones->addButton(tr("Aceptar"), QDialogButtonBox::AcceptRole);
    m_aceptar->setDefault(true);
    m_aceptar->setEnabled(false);
    botones->addButton(tr("Cancelar"), QDialogButtonBox::RejectRole);
    connect(botones, &QDialogButtonBox::accepted, this, &QDialog::accept);
    connect(botones, &QDialogButtonBox::rejected, this, &QDialog::reject);
    // Connected before the first link is selected further down: that selection is what fills
    // m_vistas. The handler also uses m_aceptar, which therefore has to exist by then.
    connect(m_enlaces, &QTreeWidget::currentItemChanged, this, &ZCNaveganteDlg::OnEnlaceChanged);
    connect(m_vistas, &QTreeWidget::currentItemChanged, this, [this] { m_aceptar->setEnabled(GetVista()); });
    // Activating a view, for instance by double click, accepts without going through the button.
    connect(m_vistas, &QTreeWidget::itemActivated, this, &QDialog::accept);

    auto* columna = new QVBoxLayout(this);
    auto* listas = new QHBoxLayout;
    listas->addWidget(m_enlaces);
    listas->addWidget(m_vistas);
    columna->addLayout(listas);
    columna->addWidget(botones);
    m_enlaces->setCurrentItem(m_enlaces->topLevelItem(0));
    // Room for names as people give them.
    const int letra = fontMetrics().averageCharWidth();
    // With an average character 7 pixels wide this asks for at least 560 by 315.
    resize(sizeHint().expandedTo({letra * 80, letra * 45}));
}

ZCIdentificadorPrimario ZCNaveganteDlg::GetEnlace() const
{
    const ZCMapObjeto* enlace = ObjetoDe(m_enlaces->currentItem());
    return enlace ? enlace->GetIdentificador() : ZCIdentificadorPrimario();
}

const ZCMapObjeto* ZCNaveganteDlg::GetVista() const { return ObjetoDe(m_vistas->currentItem()); }

bool ZCNaveganteDlg::HayUnSoloCamino() const
{
    // Can be asked right after construction, without showing the dialog, because the first link is
    // already selected and its views are loaded. One link with two views gives false.
    return m_enlaces->topLevelItemCount() == 1 && m_vistas->topLevelItemCount() == 1;
}

void ZCNaveganteDlg::OnEnlaceChanged()
{
    // The button is disabled here directly, so that it does not depend on a signal from clear().
    // It stays so for a link without views.
    m_vistas->clear();
    m_aceptar->setEnabled(false);
    const ZCMapObjeto* enlace = ObjetoDe(m_enlaces->currentItem());
    if (!enlace)
        return;
    QList<const ZCMapObjeto*> vistas;
    // The views wanted are those of the table where the link ends: the one a master field points
    // to, or the one that holds the plural records.
    m_caja->GetAllObjetosAparcablesSegunOrigen(
        odLista, m_modo == Maestros ? GetIDTablaEnlazada(enlace) : GetIDTablaHistorico(enlace), vistas);
    for (const ZCMapObjeto* vista : qAsConst(vistas))
        if (!vista->TieneEstilo(eoPrivado))
            AddFila(m_vistas, vista);
    // Selecting the first view enables Aceptar through the connection made in the constructor. In
    // an empty list topLevelItem(0) is null and nothing is selected.
    m_vistas->setCurrentItem(m_vistas->topLevelItem(0));
}

#include "moc_ZCNaveganteDlg.cpp"
