#pragma once

#include "core/values/ZCBuffer.h"

#include <QImage>
#include <QString>

class QDataStream;

/// The content of an object field: a picture, a text, a formula or bytes. It lives beside the record's buffer and is
/// fetched when somebody asks for it; the buffer holds only the key under which it is stored. Setters mark it as
/// modified.
class ZCCampoObjeto
{
public:
    enum ETipo : quint8 { dibujo = 0, texto = 1, textoEnriquecido = 2, binario = 3, formula = 4 };
    enum EFormato : quint8 { formatoJpg = 0, formatoPng = 1, formatoOtro = 255 };

    explicit ZCCampoObjeto(int tipo = texto) : m_tipo(quint8(tipo)) {}

    ETipo GetTipo() const { return ETipo(m_tipo); }
    EFormato GetFormato() const { return EFormato(m_formato); }
    bool EsTexto() const { return m_tipo == texto || m_tipo == textoEnriquecido || m_tipo == formula; }
    bool IsEmpty() const { return m_contenido.size() == 0; }
    bool IsModified() const { return m_modificado; }
    void SetModified(bool modificado = true) { m_modificado = modificado; }

    /// The stored bytes: texts and pictures compressed, binaries as they are.
    const ZCBuffer& GetContenido() const { return m_contenido; }
    void SetContenido(const ZCBuffer& contenido);
    void Clear() { SetContenido(ZCBuffer()); }

    void GetTexto(QString& texto) const;
    /// Rich text without its marks.
    void GetTextoPlano(QString& texto) const;
    /// Null when there is none or it cannot be decoded.
    QImage GetImage() const;
    /// An empty text empties the value.
    void SetTexto(const QString& texto);
    /// As JPG of the best quality unless another format is named; a null image empties the value.
    void SetImage(const QImage& imagen, const char* formato = nullptr);

    /// How the key of a content begins.
    static void CalculaPrefijo(int tipo, int formato, QString& prefijo);

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

private:
    quint8 m_tipo;
    quint8 m_formato = formatoJpg;
    bool m_modificado = false;
    ZCBuffer m_contenido;
};
