/*
 * Fills tree items from records and gives scripts an object for each item. The constructor of
 * ZTreeWidgetItem_Private makes that object: a ZTreeItemRegister when there is a pattern, else a
 * plain ZTreeItem. Nuevo and Nuevos make items from records and have populate write the texts,
 * pictures and styles that the pattern asks for. populate also keeps the record's m_dir, with
 * which getRegister later reads the record again, while setRegister fills the item anew from a
 * given one.
 */
#include "clientgui/forms/widgets/ZTreeItem.h"

#include "clientgui/forms/widgets/IconoDeImagen.h"
#include "clientgui/forms/widgets/ZItemRegisterPattern.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCCampoObjeto.h"
#include "core/records/ZCFicha.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"

// A top-level item has no parent, and De turns that null into a null result.
ZTreeItem* ZTreeItem::parentItem() { return ZTreeWidgetItem_Private::De(m_item->parent()); }
ZTreeItem* ZTreeItem::child(int nIndex) { return ZTreeWidgetItem_Private::De(m_item->child(nIndex)); }

void ZTreeItem::setIcon(int nCol, ZCImagen* pImage) { m_item->setIcon(nCol, IconoDeImagen(pImage)); }

ZTreeItem* ZTreeItem::addChild()
{
    auto* hijo = new ZTreeWidgetItem_Private;
    m_item->addChild(hijo);
    return hijo->GetScript();
}

ZTreeItemRegister* ZTreeItem::addChildRegister(ZRegister* pZReg, ZItemRegisterPattern* pPattern)
{
    ZTreeWidgetItem_Private* hijo = ZTreeWidgetItem_Private::Nuevo(pZReg, pPattern);
    // Without a pattern or a record Nuevo gives null, and no child is added.
    if (hijo)
        m_item->addChild(hijo);
    return ZTreeWidgetItem_Private::DeFicha(hijo);
}

int ZTreeItem::addChildRegisterList(ZCZintraRegisterListObjectForScript* pZRegList, ZItemRegisterPattern* pPattern)
{
    // The count from before is the index of the first new child: with 3 children and 2 good
    // records the result is 3, and the new ones are 3 and 4.
    const int antes = m_item->childCount();
    m_item->addChildren(ZTreeWidgetItem_Private::Nuevos(pZRegList, pPattern));
    return antes;
}

ZTreeItemRegister::ZTreeItemRegister(QTreeWidgetItem* item, ZItemRegisterPattern* patron)
    : ZTreeItem(item), m_patron(patron)
{
}

// Null for a null register and for one without a processor, so callers need just one check.
static ZCFicha* FichaDeNodo(ZRegister* registro)
{
    return registro && registro->GetProcesador() ? registro->GetProcesador()->GetFicha() : nullptr;
}

/// The picture in a field of the record or of one to which it leads.
static QIcon IconoDelCampo(ZRegister& registro, const QString& senda)
{
    ZCIdentificadorPrimario campo;
    // The register must have a record, which populate has checked. campo belongs to the record
    // that comes back, so the picture must be taken from that one.
    const ZCFicha* cargada = FichaDeNodo(&registro)->LoadCampoObjeto(senda, campo);
    const ZCCampoObjeto* objeto = cargada ? cargada->GetRegistro()->GetCampoObjeto(campo) : nullptr;
    const QImage imagen = objeto ? objeto->GetImage() : QImage();
    return imagen.isNull() ? QIcon() : QIcon(QPixmap::fromImage(imagen));
}

void ZTreeItemRegister::populate(ZRegister& registro)
{
    if (!m_patron || !FichaDeNodo(&registro))
        return;
    QTreeWidgetItem& item = *GetItem();
    // getRegister needs it to read the same record again.
    m_dir = registro.GetDir();
    item.setFlags(Qt::ItemFlags(m_patron->flags()));
    int n = 0;
    for (const ZItemRegisterPattern::Columna& columna : m_patron->GetColumnas()) {
        // The text is written even when the column has no field, which clears an old one. Icon,
        // font and colours are written only when the pattern sets them, so on a second filling the
        // old ones stay.
        item.setText(n, columna.campoTexto.isEmpty() ? QString() : registro.fieldToString(columna.campoTexto));
        // A fixed picture goes before the picture field. If the picture object has been destroyed,
        // icono is null and the field is used.
        if (columna.icono || !columna.campoIcono.isEmpty())
            item.setIcon(n, columna.icono ? IconoDeImagen(columna.icono) : IconoDelCampo(registro, columna.campoIcono));
        // An alignment without a vertical part is centred in height: AlignLeft becomes AlignLeft |
        // AlignVCenter, while AlignLeft | AlignTop stays as it is.
        const bool conAltura = columna.alineacion & Qt::AlignVertical_Mask;
        item.setTextAlignment(n, conAltura ? columna.alineacion : columna.alineacion | Qt::AlignVCenter);
        // A font equal to the default one counts as not set.
        if (columna.fuente != QFont())
            item.setFont(n, columna.fuente);
        if (columna.fondo.isValid())
            item.setBackground(n, columna.fondo);
        if (columna.tinta.isValid())
            item.setForeground(n, columna.tinta);
        ++n;
    }
}

bool ZTreeItemRegister::getRegister(ZRegister* pRegister)
{
    const ZCMapObjeto* tabla = m_patron ? m_patron->GetTabla() : nullptr;
    if (!pRegister || !tabla)
        return false;
    // A register without a record is first set up for the table of the pattern; one that has a
    // record keeps it and must pass the check below.
    if (!FichaDeNodo(pRegister))
        pRegister->InitTable(tabla->GetFullID());
    ZCFicha* suya = FichaDeNodo(pRegister);
    // The order matters: m_dir is a place in the table of the pattern, so it is read only once the
    // tables are known to be the same.
    return suya && suya->GetTabla() == tabla && suya->Leer(m_dir);
}

bool ZTreeItemRegister::setRegister(ZRegister* pRegister)
{
    const ZCFicha* suya = FichaDeNodo(pRegister);
    // The pattern names fields of its own table, so a record of another table is refused and the
    // item stays as it was.
    if (!suya || !m_patron || suya->GetTabla() != m_patron->GetTabla())
        return false;
    populate(*pRegister);
    return true;
}

ZTreeWidgetItem_Private::ZTreeWidgetItem_Private(ZItemRegisterPattern* patron)
    : m_script(patron ? new ZTreeItemRegister(this, patron) : new ZTreeItem(this))
{
}

ZTreeItem* ZTreeWidgetItem_Private::De(QTreeWidgetItem* item)
{
    // The cast gives null for null as well as for an item of another class.
    const auto* suyo = dynamic_cast<ZTreeWidgetItem_Private*>(item);
    return suyo ? suyo->GetScript() : nullptr;
}

ZTreeWidgetItem_Private* ZTreeWidgetItem_Private::Nuevo(ZRegister* registro, ZItemRegisterPattern* patron)
{
    // Checked before the item is made, so a refusal leaves nothing to delete.
    if (!patron || !FichaDeNodo(registro))
        return nullptr;
    // Belongs to the caller until it is added to a parent or a tree.
    auto* item = new ZTreeWidgetItem_Private(patron);
    DeFicha(item)->populate(*registro);
    return item;
}

QList<QTreeWidgetItem*> ZTreeWidgetItem_Private::Nuevos(ZCZintraRegisterListObjectForScript* lista,
                                                        ZItemRegisterPattern* patron)
{
    QList<QTreeWidgetItem*> items;
    // A null list or pattern ends the loop at once and gives an empty list.
    for (int i = 0; lista && patron && i < lista->size(); ++i) {
        ZRegister* registro = lista->readAt(i);
        // A record that is missing or not OK is left out, so positions may differ from the list:
        // if the second of three fails, the third becomes the second item.
        if (QTreeWidgetItem* item = registro && registro->isOK() ? Nuevo(registro, patron) : nullptr)
            items.append(item);
    }
    return items;
}

#include "moc_ZTreeItem.cpp"
