#pragma once

#include "core/values/ZCObjeto.h"

#include <QList>
#include <QString>

/// What every directory of users shows of an account. The server numbers accounts; 0 is one that it does not have yet.
class ZCUsuariosEntry : public ZCObjeto
{
    Q_OBJECT
public:
    enum EMarca : quint32 {
        Administrador = 1,
        Desconfiar = 2,
        Deshabilitado = 4,
        Bloqueado = 8,
        CambiarPassword = 16, ///< at the next login
        PasswordNoCaduca = 32
    };

    ZCUsuariosEntry() = default;
    explicit ZCUsuariosEntry(unsigned int codigo) : m_codigo(codigo) {}

    virtual void SetBloqueado(bool bloqueado) { SetMarca(Bloqueado, bloqueado); }
    bool TieneMarca(EMarca marca) const { return m_marcas & marca; }
    void SetMarca(EMarca marca, bool si) { m_marcas = si ? m_marcas | marca : m_marcas & ~marca; }

    // False when there is nothing to do.
    bool AddGrupo(unsigned int codigo);
    bool RemoveGrupo(unsigned int codigo) { return m_grupos.removeOne(codigo); }
    bool PertenecesAlGrupo(unsigned int codigo) const { return m_grupos.contains(codigo); }

    /// Without the extension of the file.
    void GetMimeSourceIcos(QString& icono) const;

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    quint32 m_codigo = 0;
    QString m_nombre;
    QString m_nombreCompleto;
    quint32 m_marcas = 0;
    QList<unsigned int> m_grupos;
};

/// By name, as plain text.
void sortUsuarios(QList<ZCUsuariosEntry*>&);
bool casepUsuarioNameMenorQue(const ZCUsuariosEntry*, const ZCUsuariosEntry*);
