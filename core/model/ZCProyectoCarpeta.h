#pragma once

#include "core/model/ZCProyectoItem.h"

#include <QList>
#include <QString>

/// A folder of a box's folder tree. It owns its entries and sub-folders. Searches go depth first and take the first
/// match.
class ZCProyectoCarpeta : public ZCProyectoItem
{
    Q_OBJECT
public:
    ZCProyectoCarpeta() = default;
    ZCProyectoCarpeta(const ZCProyectoCarpeta&);
    ~ZCProyectoCarpeta() override;
    using ZCObjeto::operator=;
    ZCProyectoCarpeta& operator=(const ZCProyectoCarpeta&);

    bool EsCarpeta() const override { return true; }
    const QString& GetTitulo() const { return m_titulo; }
    void SetTitulo(const QString& titulo) { m_titulo = titulo; }
    quint16 GetIcono() const { return m_icono; }
    void SetIcono(quint16 icono) { m_icono = icono; }

    int count() const { return m_hijos.count(); }
    /// Null outside the folder.
    ZCProyectoItem* GetItem(int) const;
    /// -1 for what is no direct child.
    int GetIndex(const ZCProyectoItem*) const;
    ZCProyectoItem* GetItem(EMITipoMapObjeto, const ZCIdentificadorPrimario&) const;
    ZCProyectoCarpeta* GetCarpetaDelItem(EMITipoMapObjeto, const ZCIdentificadorPrimario&);
    bool TienesObjetos() const;

    ZCProyectoItem* NewItem();
    ZCProyectoItem* NewItem(EMITipoMapObjeto, const ZCIdentificadorPrimario&);
    ZCProyectoItem* InsertNewItem(int posicion);
    ZCProyectoItem* InsertNewItem(int posicion, EMITipoMapObjeto, const ZCIdentificadorPrimario&);
    ZCProyectoCarpeta* NewCarpeta();
    bool DeleteItem(EMITipoMapObjeto, const ZCIdentificadorPrimario&);
    bool DeleteItem(int);
    /// The caller owns the folder from then on.
    bool RemoveCarpeta(ZCProyectoCarpeta*);
    bool DeleteCarpeta(ZCProyectoCarpeta*);
    void DeleteAllItems();
    // Positions: -1 is the end, a null `destino` this folder. What moves under itself stays where it is; a moved entry
    // is made anew and loses its colour.
    void MoveCarpetaTo(ZCProyectoCarpeta*, ZCProyectoCarpeta* destino, int posicion);
    void MoveItemTo(EMITipoMapObjeto, ZCIdentificadorPrimario, ZCProyectoCarpeta* destino, int posicion);
    void OnChangeIDMapObjeto(EMITipoMapObjeto, const ZCIdentificadorPrimario& viejo,
                             const ZCIdentificadorPrimario& nuevo);
    void sort(bool carpetasPrimero);

    static void GetTituloIcono(unsigned short, QString&);
    static void GetMimeSourceIcos(unsigned short, QString&);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

private:
    void CopiaHijos(const ZCProyectoCarpeta&);
    template<class T>
    T* Pon(T* hijo, int posicion);
    bool LoadBinary(QDataStream&, int profundidad);

    QString m_titulo;
    quint16 m_icono = 0;
    QList<ZCProyectoItem*> m_hijos;
};

bool proyectoItemLessThan(const ZCProyectoItem*, const ZCProyectoItem*);
bool proyectoItemLessThanCarpetasFirst(const ZCProyectoItem*, const ZCProyectoItem*);
