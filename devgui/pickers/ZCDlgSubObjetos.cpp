/*
 * Lets the user pick one sub-object in a tree whose root is the parent object. Activating a row
 * and accepting the dialog meet in OnSubObjetoSelected, which stores the identifier and closes.
 * GetSubObjeto decides for both, and for the accept button, which rows count.
 */
#include "devgui/pickers/ZCDlgSubObjetos.h"

#include "basegui/models/ZCTreeView.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/pickers/PieDialogo.h"
#include "devgui/pickers/ZCSubObjetosModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCDlgSubObjetos::ZCDlgSubObjetos(const ZCMapObjeto* objeto, EMITipoMapObjeto tipo, unsigned int camposOn,
                                 unsigned int camposOff, unsigned int estilosOn, unsigned int estilosOff, int columnas,
                                 QWidget* padre)
    : QDialog(padre), m_objeto(objeto), m_tipo(tipo), m_arbol(new ZCTreeView(this)),
      m_modelo(new ZCSubObjetosModel(columnas, this))
{
    setWindowIcon(GetGestorRecursos()->GetIcono(objeto->GetTipo()));
    QString plural;
    ZCMapObjeto::GetMapInfoNombrePlural(tipo, plural);
    SetTitulo(plural, true);
    const QModelIndex raiz =
        m_modelo->setMapObjetoPadre(objeto, tipo, camposOn, camposOff, estilosOn, estilosOff, true);
    m_arbol->setModel(m_modelo);
    m_arbol->setHeaderHidden(true);
    m_arbol->expand(raiz);
    m_arbol->resizeColumnToContents(0);
    m_arbol->setCurrentIndex(raiz);
    connect(m_arbol, &QAbstractItemView::activated, this, &ZCDlgSubObjetos::OnSubObjetoSelected);
    AceptaLoMarcado(PonPieDialogo(this, m_arbol, nullptr, tr("Aceptar"), tr("Cancelar")), m_arbol,
                    [this](const QModelIndex& fila) { return GetSubObjeto(fila); });
    const QSize propio = sizeHint();
    // With identifier and name, a hint of 400 by 300 becomes 500 by 360; with other columns the
    // width stays 400.
    resize(columnas == ZCSubObjetosModel::IdentificadorYNombre ? propio.width() * 5 / 4 : propio.width(),
           propio.height() * 6 / 5);
}

void ZCDlgSubObjetos::SetTitulo(const QString& titulo, bool conObjeto)
{
    setWindowTitle(conObjeto ? m_objeto->GetNombre() + QLatin1String(": ") + titulo : titulo);
}

const ZCMapObjeto* ZCDlgSubObjetos::GetSubObjeto(const QModelIndex& index) const
{
    // Rows for objects of another kind than the one asked for give null, so they can be seen but
    // not chosen.
    const ZCMapObjeto* objeto = m_modelo->getSubObjeto(index);
    return objeto && objeto->GetTipo() == m_tipo ? objeto : nullptr;
}

void ZCDlgSubObjetos::OnSubObjetoSelected(const QModelIndex& index)
{
    const ZCMapObjeto* objeto = GetSubObjeto(index);
    if (!objeto)
        return;
    IdSubObjetoSeleccionado = objeto->GetIdentificador();
    // The base version is named because the dialog's own accept() would come back here without
    // end. The identifier is set before it, for callers to read after exec.
    QDialog::accept();
}

void ZCDlgSubObjetos::accept() { OnSubObjetoSelected(m_arbol->currentIndex()); }

#include "moc_ZCDlgSubObjetos.cpp"
