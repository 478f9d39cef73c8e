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
    /// What the field has held as something else, by what it was then (CampoQuePasa): from the first time on that
    /// something was lost, or that a "Traspaso de campo" took its place. It counts while the record has what is left
    /// here: else somebody has written since.
    QMap<QString, ZCDato> antes = {};
    bool deTraspaso = false; ///< and nobody has written since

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

/// What a field has been to people, whatever its length, and what it becomes: a type, or the list or table from which
/// they choose. Empty while it is not there.
struct CampoQuePasa
{
    QString de, a;
    QStringList seLlamo; ///< under which it may have held something as what it becomes: that, and what it was then
};
using CamposQuePasan = QMap<QString, CampoQuePasa>; ///< by name

/// What a record gets back; null for nothing.
const ZCDato* BuscaAnterior(const ValorConservado&, const CampoQuePasa&);

/// All of a table, by record.
QMap<zdir, ValoresConservados> LeeConservados(ZCConexion&, quint32 tabla);
/// Those of one field.
QHash<zdir, ValorConservado> LeeConservados(ZCConexion&, quint32 tabla, const QString& campo);
void OlvidaConservados(ZCConexion&, quint32 tabla, const QString& campo);
void GuardaConservado(ZCConexion&, quint32 tabla, const QString& campo, zdir n, const ValorConservado&);
/// Those of a record, which were others before. Without `guarda` nothing new is kept, and its texts and pictures go.
void EscribeConservados(ZCConexion&, quint32 tabla, zdir n, const ValoresConservados& antes,
                        const ValoresConservados& ahora, bool guarda);
/// What is known of the field itself, kept as that of a record 0: `valor` is the "Traspaso de campo" with which it has
/// begun when it was new, `queda` the first record that has come since it went (an older server has not said), and
/// `antes` what it has become from a version to the next.
ValorConservado LeeDelCampo(ZCConexion&, quint32 tabla, const QString& campo);
/// The numbers of a field that is computed from now on: if people have written some, their zeros belong to them; else
/// there is nothing that could come back.
void CompletaConservados(ZCConexion&, quint32 tabla, const QString& campo);
/// Away with what belonged to records that are no more.
void OlvidaConservadosSinFicha(ZCConexion&, quint32 tabla);

/// With what fields of a record begin, by name.
struct Comienzos
{
    QMap<QString, ValorConservado> traspasos; ///< what transfers say, and what is to be left of it, whatever they had
    QMap<QString, ZCDato> calculados;         ///< what they have shown, where nothing of their own comes back
};

/// Brings records from the layout in which they are stored to that of their table. Fields are known by name.
class ConversionRegistros
{
public:
    ConversionRegistros(const DisenoGuardadoTabla& antes, const ZCMapObjeto* ahora, const CamposQuePasan& = {});

    /// A record in its new form. It gets the kept values that have a place again, unless somebody has written there
    /// since; what has lost its place, is cut, or makes room for a transfer, is among them afterwards.
    QByteArray Convierte(const QByteArray& bytes, ValoresConservados&, const Comienzos& = {});

private:
    struct Campo
    {
        int lugar; ///< -1 for an old one that has none
        QString nombre;
        int antes;      ///< its old place, or -1
        bool igual;     ///< the bytes mean the same
        bool elige;     ///< from a fixed list with an item "0", which a "no" and a plain 0 become
        bool valiaCero; ///< where all its bytes were 0
    };

    ZCRegistro m_antes, m_ahora;
    QVector<Campo> m_campos; ///< that are stored, or were
    const CamposQuePasan m_pasan;
};
