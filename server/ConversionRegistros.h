#pragma once

#include "core/records/ZCRegistro.h"

#include <QMap>

class ZCConexion;

/// A field as the bytes of stored records have it: enough to read them when the table has become another one. What has
/// gone from the table has a name of its own (Aparcado).
struct CampoGuardado
{
    QString nombre;
    qint32 tipo = 0, longitud = 0, decimales = 0;
    bool signo = false;

    bool MismaForma(const CampoGuardado& o) const
    {
        return tipo == o.tipo && longitud == o.longitud && decimales == o.decimales && signo == o.signo;
    }
};
using DisenoGuardadoTabla = QVector<CampoGuardado>;

DisenoGuardadoTabla LeeDiseno(const QByteArray&);
QByteArray EscribeDiseno(const DisenoGuardadoTabla&);
/// The layout of the table as it is now.
DisenoGuardadoTabla GetDisenoGuardado(const ZCDisenoTabla&);
CampoGuardado GetGuardado(const ZCDisenoTabla::Campo&);
/// One to read stored records with. Its fields have any names.
ZCDisenoTabla::Puntero DisenoDeLectura(const DisenoGuardadoTabla&);

/// A value that the records of a table have no place for: as it was, and what has been left of it in the record.
struct ValorConservado
{
    ZCDato valor, queda;

    /// The 0 of a record where others have a number.
    static ValorConservado DeCero() { return {ZCDato(QString()), ZCDato()}; }
    static bool EsCero(const ZCDato& valor) { return valor.GetTipo() == ZCDato::Texto && valor.IsEmpty(); }

    QByteArray GetBytes() const;
    static ValorConservado De(const QByteArray&);
};
/// The kept values of a record, by field.
using ValoresConservados = QMap<QString, ValorConservado>;

/// The whole of what a record has only the rest of; null without any, and when somebody has written there since.
const ZCDato* BuscaEntero(const ValoresConservados&, const QString& campo, const ZCDato& resto);

/// All of a table, by record.
QMap<zdir, ValoresConservados> LeeConservados(ZCConexion&, quint32 tabla);
/// Those of a record, which were others before. Without `guarda` nothing new is kept, and its texts and pictures go.
void EscribeConservados(ZCConexion&, quint32 tabla, zdir n, const ValoresConservados& antes,
                        const ValoresConservados& ahora, bool guarda);
/// A field that was empty in all records is known again, too, when it comes back.
void RecuerdaCampoIdo(ZCConexion&, quint32 tabla, const QString& campo);
/// Records from this number on have come since. If an older server has put the field aside, nobody knows of any.
zdir GetPrimeraSinCampo(ZCConexion&, quint32 tabla, const QString& campo);
/// The numbers of a field that is computed from now on: if people have written some, their zeros belong to them; else
/// there is nothing that could come back.
void CompletaConservados(ZCConexion&, quint32 tabla, const QString& campo);
/// Away with what belonged to records that are no more.
void OlvidaConservadosSinFicha(ZCConexion&, quint32 tabla);

/// Brings records from the layout in which they are stored to that of their table. Fields are known by name.
class ConversionRegistros
{
public:
    ConversionRegistros(const DisenoGuardadoTabla& antes, const ZCMapObjeto* ahora);

    /// A record in its new form. It gets the kept values that have a place again, unless somebody has written there
    /// since; what has lost its place, or is cut, is among them afterwards. New fields without any may begin with
    /// something else.
    QByteArray Convierte(const QByteArray& bytes, ValoresConservados&, const QMap<QString, ZCDato>& nuevos = {});

private:
    struct Campo
    {
        QString nombre;
        int antes;      ///< its old place, or -1
        bool igual;     ///< the bytes mean the same
        bool elige;     ///< from a fixed list with an item "0", which a "no" and a plain 0 become
        bool valiaCero; ///< where all its bytes were 0
    };

    ZCRegistro m_antes, m_ahora;
    QVector<Campo> m_campos;              ///< of the table
    QVector<QPair<int, QString>> m_fuera; ///< old fields that have no place
};
