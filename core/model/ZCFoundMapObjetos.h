#pragma once

#include <QHash>
#include <QList>
#include <QObject>

class ZCMapObjeto;

/// The places of one object that a content search met: a property index, or one of the negative codes.
class ZCFoundMOItem : public QObject
{
    Q_OBJECT
public:
    enum ESitio { sitioNombres = -1, sitioComentarios = -3, sitioTabla = -4, sitioIdentificador = -5 };

    explicit ZCFoundMOItem(const ZCMapObjeto* objeto) : objeto(objeto) {}

    const ZCMapObjeto* objeto;
    QList<int> sitios;
};

/// The answer of a content search: one item for each object, in the order found. It owns its items.
class ZCFoundMapObjetos : public QObject
{
    Q_OBJECT
public:
    ZCFoundMapObjetos() = default;
    ~ZCFoundMapObjetos() override;

    const QList<ZCFoundMOItem*>& GetItems() const { return m_items; }
    void clear();
    ZCFoundMOItem* find(const ZCMapObjeto*) const;
    ZCFoundMOItem* add(const ZCMapObjeto*);
    ZCFoundMOItem* add(const ZCMapObjeto*, int sitio);
    ZCFoundMOItem* add(const ZCMapObjeto*, const QList<int>& sitios);
    void deleteItem(ZCFoundMOItem*);

private:
    QList<ZCFoundMOItem*> m_items;
    QHash<const ZCMapObjeto*, ZCFoundMOItem*> m_porObjeto;
};
